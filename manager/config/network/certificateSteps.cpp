#include "manager/config/network/certificateSteps.h"

#include <algorithm>
#include <utility>

#include "core/log/rateLimitedLog.h"
#include "manager/certmgmt/certificateManager.h"
#include "manager/certmgmt/download/pkcs12Download.h"
#include "manager/certmgmt/download/siteCertificates.h"
#include "manager/certmgmt/download/trustDownload.h"
#include "manager/certmgmt/revocation.h"
#include "manager/certmgmt/watch/certExpireAlert.h"
#include "manager/certmgmt/watch/slaOcsp.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/config/link/dot1x/serverChain.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/provisioning/download/upgradeAdaptor.h"
#include "manager/resources/texts/textIds.h"
#include "platform/tasks/taskLib.h"

namespace {

// The pause doubles each time, up to 20 seconds, so that the phone starts soon after the responder is available.
NetSetupResult retryAfterPause() {
    constexpr std::chrono::seconds FIRST_PAUSE = 5s, MAX_PAUSE = 20s;
    static std::chrono::seconds pause = FIRST_PAUSE;
    showBootTexts(TEXT_WAITING_FOR_802_1X, TEXT_STAR_TO_PROGRAM);
    if (taskDelay(std::exchange(pause, std::min(2 * pause, MAX_PAUSE))) != 0)
        return NetSetupResult::failed;
    waitForCraftEntry();
    return NetSetupResult::tryAgain;
}

}  // namespace

NetSetupResult loadCertificates() {
    CreateCertificateTask();
    return NetSetupResult::done;
}

NetSetupResult checkDot1xServer() {
    if (setting<eDATA_DOT1XSTAT>() == 0 || setting<eDATA_DOT1XEAPS>() != "TLS")
        return NetSetupResult::done;
    const OcspResult result = CheckForOCSP(DOT1X_SERVER_CHAIN);
    if (result == OCSP_ACCEPTED)
        return NetSetupResult::done;
    static RateLimitedLog log;
    log.warn("802.1X: the server's certificate is refused");
    dot1xSuppStop();
    return result == OCSP_REVOKED ? NetSetupResult::failed : retryAfterPause();
}

NetSetupResult fetchTrustedCertificates() {
    const CKestrelUpgrade& adaptor = CKestrelUpgrade::getInstance();
    if (!adaptor.settingsHaveArrived())
        return NetSetupResult::done;
    // Authorities received over TLS bind the phone to its site: from then on it runs no scripts from plain HTTP. This
    // must not be triggered by an attacker's server, which a phone without authorities would also trust. A new phone
    // accepts the first server that it finds. On a phone in service that had no authorities, new ones are only treated
    // as received over TLS if the next start finds the same server.
    static const bool knowsTheServer =
        retrieve_tc_fnames(TrustList::authorities) || setting<eDATA_NVPREVPHONEXT>().empty();
    const bool arrivedOverTls = adaptor.server()->IsSecure() && knowsTheServer;
    if (cmt_process_tc_fnames(setting<eDATA_TRUSTCERTS>().getDisplayText(), TrustList::authorities))
        recordCaDownload(arrivedOverTls);
    cmt_process_tc_fnames(setting<eDATA_OCSP_TRUSTCERTS>().getDisplayText(), TrustList::ocspResponders);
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
