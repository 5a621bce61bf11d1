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

namespace {

std::atomic<bool> isAwaited{false};

// A page or half a file is as good as none. That there is no file for this phone is believed only after some minutes.
std::optional<std::string> fetchFile(bool isAskedAgain) {
    constexpr int MOST_REFUSALS = 5;
    static int refusals = 0;
    DownloadOutcome file = CKestrelUpgrade::getInstance().fetch(PKCS12_GetUrl(), isAskedAgain);
    if (file.content && isPkcs12(*file.content)) {
        isAwaited = false;
        return std::move(file.content);
    }
    if (file.content && !isAskedAgain)
        logWarning("%s is no PKCS#12 file", urlWithoutCredentials(PKCS12_GetUrl()).c_str());
    isAwaited = !file.isRefused() || ++refusals < MOST_REFUSALS;
    return std::nullopt;
}

bool openWithUsersPassword(const std::string& file, IsInTheWay isInTheWay) {
    constexpr int ATTEMPTS = 3;
    for (int attempt = 1;; attempt++) {
        if (PKCS12_DoValidation(file, PKCS12_DisplayPwdScreen(isInTheWay)))
            return true;
        if (!PKCS12_DisplayFailureScreen(attempt == ATTEMPTS, isInTheWay))
            return false;
    }
}

bool import(const std::string& file, IsInTheWay isInTheWay) {
    if (!openWithUsersPassword(file, isInTheWay)) {
        logFailure("File %s could not be validated. Discarding it.", urlWithoutCredentials(PKCS12_GetUrl()).c_str());
        return false;
    }
    keepImportedFile(file);
    IPTdot1xRenewCertCallback();
    return true;
}

}  // namespace

bool PKCS12_DnldFile() {
    const ImportedFile kept = useImportedCertificate();
    isAwaited = kept == ImportedFile::former;
    if (kept != ImportedFile::none || PKCS12_GetUrl().empty())
        return kept != ImportedFile::none;
    const auto file = fetchFile(false);
    return file && import(*file, [] { return false; });
}

bool PKCS12_IsAwaited() {
    return isAwaited;
}

void PKCS12_DnldAwaitedFile(IsInTheWay isInTheWay) {
    constexpr int PRIORITY = 200;
    static BackgroundTask& question = *new BackgroundTask("tPkcs12", PRIORITY);
    const auto file = fetchFile(true);
    if (file)
        question.start([=] { return import(*file, isInTheWay) ? 0 : -1; });
    else if (!isAwaited)
        logWarning("The phone's certificate is not there: %s", urlWithoutCredentials(PKCS12_GetUrl()).c_str());
}
