#include "manager/certmgmt/download/pkcs12Download.h"

#include <atomic>

#include "core/log/eventLog.h"
#include "core/net/url.h"
#include "core/threads/backgroundTask.h"
#include "manager/certmgmt/download/pkcs12Screens.h"
#include "manager/certmgmt/store/importedCertificate.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/digcert/pkcs12.h"
#include "manager/provisioning/download/upgradeAdaptor.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

std::atomic<bool> isAwaited{false};

// Returns an empty string if the server does not reply or has no such file.
std::string fetchFile() {
    std::string file;
    isAwaited = !CKestrelUpgrade::getInstance().http_getFile(PKCS12_GetUrl(), [&](const std::string& content) {
        if (isPkcs12(content))
            file = content;
        else
            logWarning("%s is no PKCS#12 file", urlWithoutCredentials(PKCS12_GetUrl()).c_str());
        return !file.empty();
    });
    return file;
}

bool openWithUsersPassword(const std::string& file, IsUserBusy isUserBusy) {
    constexpr int ATTEMPTS = 3;
    for (int attempt = 1;; attempt++) {
        if (PKCS12_DoValidation(file, PKCS12_DisplayPwdScreen(isUserBusy)))
            return true;
        if (!PKCS12_DisplayFailureScreen(attempt == ATTEMPTS, isUserBusy))
            return false;
    }
}

bool import(const std::string& file, IsUserBusy isUserBusy) {
    if (!openWithUsersPassword(file, isUserBusy)) {
        logFailure("File %s could not be validated. Discarding it.", urlWithoutCredentials(PKCS12_GetUrl()).c_str());
        return false;
    }
    storeImportedFile(file);
    IPTdot1xRenewCertCallback();
    return true;
}

}  // namespace

bool PKCS12_DnldFile() {
    const ImportedFile kept = useImportedCertificate();
    isAwaited = kept == ImportedFile::previous;
    if (kept != ImportedFile::none || PKCS12_GetUrl().empty())
        return kept != ImportedFile::none;
    const std::string file = fetchFile();
    return !file.empty() && import(file, [] { return false; });
}

bool PKCS12_IsAwaited() {
    return isAwaited;
}

void PKCS12_DnldAwaitedFile(IsUserBusy isUserBusy) {
    constexpr int PRIORITY = 200;
    static NeverDestroyed<BackgroundTask> importTask("tPkcs12", PRIORITY);
    const std::string file = fetchFile();
    if (!file.empty())
        importTask->start([=] { return import(file, isUserBusy) ? 0 : -1; });
}
