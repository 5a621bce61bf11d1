#include "manager/config/network/certificateSteps.h"

#include "core/log/eventLog.h"
#include "manager/certmgmt/certificateManager.h"
#include "manager/certmgmt/download/pkcs12Download.h"
#include "manager/certmgmt/download/siteCertificates.h"
#include "manager/certmgmt/download/trustDownload.h"
#include "manager/certmgmt/revocation.h"
#include "manager/certmgmt/watch/certExpireAlert.h"
#include "manager/certmgmt/watch/slaOcsp.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/config/link/dot1x/serverChain.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/provisioning/download/upgradeAdaptor.h"

NetSetupResult loadCertificates() {
    CreateCertificateTask();
    return NetSetupResult::done;
}

NetSetupResult checkDot1xServer() {
    if (setting<eDATA_DOT1XSTAT>() == 0 || setting<eDATA_DOT1XEAPS>() != "TLS" || CheckForOCSP(DOT1X_SERVER_CHAIN))
        return NetSetupResult::done;
    logFailure("802.1X: the server's certificate is refused");
    dot1xSuppStop();
    return NetSetupResult::failed;
}

NetSetupResult fetchTrustedCertificates() {
    const CKestrelUpgrade& adaptor = CKestrelUpgrade::getInstance();
    if (adaptor.settingsHaveArrived()) {
        const bool mayGiveUp = !adaptor.hasLostTlsServers();
        cmt_process_tc_fnames(setting<eDATA_TRUSTCERTS>().getDisplayText(), TrustList::authorities, mayGiveUp);
        cmt_process_tc_fnames(setting<eDATA_OCSP_TRUSTCERTS>().getDisplayText(), TrustList::ocspResponders, mayGiveUp);
    }
    return NetSetupResult::done;
}

NetSetupResult getOwnCertificate() {
    if (!PKCS12_DnldFile())
        StartCertMgmtTask();
    return NetSetupResult::done;
}

NetSetupResult getSiteCertificates() {
    if (CKestrelUpgrade::getInstance().settingsHaveArrived())
        installSiteCertificates();
    return NetSetupResult::done;
}

void startOcspService() {
    SlaOcsp::Init();
}

void startCertificateChecks() {
    recheckServerCertificates();
    CertExpireAlert::GetInstance().Init();
}
