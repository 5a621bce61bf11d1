#include "manager/certmgmt/download/pkcs12Download.h"

#include "core/log/eventLog.h"
#include "manager/certmgmt/download/pkcs12Screens.h"
#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/certmgmt/store/importedCertificate.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/data/setting.h"
#include "manager/provisioning/download/upgradeAdaptor.h"

namespace {

bool openWithUsersPassword(const std::string& file) {
    constexpr int ATTEMPTS = 3;
    for (int attempt = 1;; attempt++) {
        setSetting<eDATA_PKCS12PWD>(PKCS12_DisplayPwdScreen());
        if (PKCS12_DoValidation(file))
            return true;
        if (!PKCS12_DisplayFailureScreen(attempt == ATTEMPTS))
            return false;
    }
}

}  // namespace

bool PKCS12_DnldFile() {
    if (useImportedCertificate())
        return true;
    const std::string url = PKCS12_GetUrl();
    const auto file = url.empty() ? std::nullopt : DnldHTTPFile(url);
    if (!file)
        return false;
    if (!openWithUsersPassword(*file)) {
        logFailure("File %s could not be validated. Discarding it.", PKCS12_GetFileName().c_str());
        return false;
    }
    writeCertificateFile(PKCS12_GetFileName(), *file);  // if not, it serves until the next start, which asks again
    IPTdot1xRenewCertCallback();
    return true;
}
