#include "manager/config/network/certificateSteps.h"

#include "core/log/eventLog.h"
#include "manager/certmgmt/certificateManager.h"
#include "manager/certmgmt/revocation.h"
#include "manager/certmgmt/watch/certExpireAlert.h"
#include "manager/certmgmt/watch/slaOcsp.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/config/link/dot1x/serverChain.h"
#include "manager/data/setting.h"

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

NetSetupResult getOwnCertificate() {
    StartCertMgmtTask();
    return NetSetupResult::done;
}

void startOcspService() {
    SlaOcsp::Init();
}

void startCertificateChecks() {
    recheckServerCertificates();
    CertExpireAlert::GetInstance().Init();
}
