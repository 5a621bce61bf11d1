#include "manager/provisioning/upgrade/softwareUpgrade.h"

#include <algorithm>
#include <utility>

#include "bsp/dspg/src/debugAccess.h"
#include "core/log/eventLog.h"
#include "core/text/widenedText.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/provisioning/download/fileServer.h"
#include "manager/provisioning/download/httpDownload.h"
#include "manager/provisioning/download/upgradeAdaptor.h"
#include "manager/provisioning/upgrade/imageName.h"
#include "manager/resources/texts/textIds.h"
#include "platform/board/upgrade.h"
#include "platform/console/console.h"
#include "platform/tasks/taskLib.h"

namespace {

class Progress {
public:
    void show(uint64_t received, uint64_t length) {
        constexpr int STEP = 2, MAX_PERCENT = 99;
        const int percent =
            length == 0 ? 0 : static_cast<int>(std::min<uint64_t>(received * 100 / length, MAX_PERCENT));
        if (m_shown && percent < *m_shown + STEP)
            return;
        m_shown = percent;
        const auto seconds = std::chrono::floor<std::chrono::seconds>(Deadline::Clock::now() - m_start).count();
        const std::string numbers = " " + std::to_string(percent) + "% " + std::to_string(seconds) + "s";
        showBootTexts(label() + widened(numbers), u"DO NOT UNPLUG THE PHONE!");
    }

private:
    static std::u16string label() {
        DisplayLock lock;
        return languageText(TEXT_UPDATING_SOFTWARE);
    }

    const Deadline::Clock::time_point m_start = Deadline::Clock::now();
    std::optional<int> m_shown;
};

void notifyUser(int text) {
    constexpr auto TIME_TO_READ = 2s;
    showBootTexts(text, NO_TEXT_ID);
    taskDelay(TIME_TO_READ);
}

// Returns the last result of the upgrade library, which is UPGRADE_INCOMPLETE if the image is incomplete. An image that
// has been rejected is not downloaded again while it has the same length.
UpgradeResult fetchImage(const FileServer& server, const std::string& url, CKestrelUpgrade::File& file) {
    UpgradeResult result = UPGRADE_INCOMPLETE;
    uint64_t received = 0;
    Progress progress;
    const auto write = [&](std::string_view block, uint64_t length) {
        if (length != 0 && length == file.rejectedId)
            return false;
        progress.show(received += block.size(), length);
        result = Upgrade_Write(octetsOf(block));
        if (received == length)
            file.rejectedId = length;
        return result == UPGRADE_INCOMPLETE;
    };
    download({url, server.number(), write, std::exchange(file.wasRequested, true)});
    file.isDone = result != UPGRADE_INCOMPLETE && result != UPGRADE_BAD_IMAGE;
    return result;
}

void reportFailure(UpgradeResult result, const FileServer& server) {
    const char* what = result == UPGRADE_SAME_VERSION  ? "is the running software"
                       : result == UPGRADE_INCOMPLETE  ? "has not come whole"
                       : result == UPGRADE_NOT_WRITTEN ? "cannot be stored"
                                                       : "is damaged, or not signed for this phone";
    logWarning("The image of %s %s", server.address().c_str(), what);
    notifyUser(result == UPGRADE_SAME_VERSION ? TEXT_SOFTWARE_IS_UP_TO_DATE
               : result == UPGRADE_BAD_IMAGE  ? TEXT_INVALID_FILE
                                              : TEXT_SOFTWARE_UPDATE_FAILED);
}

// Returns true if a server has delivered a complete and valid image.
bool GetNewPackage(const std::string& name) {
    CKestrelUpgrade& adaptor = CKestrelUpgrade::getInstance();
    auto server = FileServer::SetServer(FileServer::Kind::http);
    if (!server && !std::exchange(adaptor.file(name).isDone, true))
        logWarning("No upgrade: images come only from the servers of HTTPSRVR, and it names none");
    for (; server; server = server->next()) {
        const std::string url = server->http_composeUri(name);
        CKestrelUpgrade::File& file = adaptor.file(url);
        if (file.isDone)
            continue;
        if (addressHasChanged())
            return false;
        if (!Upgrade_Start(allowsUnsignedFirmware())) {
            logWarning("No upgrade: the phone has no key to check an image with, or no place for one");
            file.isDone = true;
            return false;
        }
        const bool isRetry = file.wasRequested;
        if (!isRetry)  // only once, since this log keeps the events of many starts
            logStartupEvent(LogLevel::warning, "Downloading new application package");
        const UpgradeResult result = fetchImage(*server, url, file);
        if (result == UPGRADE_COMPLETE)
            return true;
        Upgrade_Cancel();
        if (!isRetry)
            reportFailure(result, *server);
    }
    return false;
}

// Returns "6.7104" for "6_7104".
std::string releaseOf(std::string version) {
    if (const size_t first = version.find('_'); first != std::string::npos)
        version[first] = '.';
    return version;
}

}  // namespace

ImageResult CheckNewImage() {
    const std::string name = setting<eDATA_APPNAME>();
    if (name.empty())
        return ImageResult::nothingToDo;
    const auto version = versionFromImageName(name);
    if (!version) {
        setSetting<eDATA_APPNAME>("");
        return ImageResult::nothingToDo;
    }
    printLine("appName version %s appInUse %s", version->c_str(), runningSoftware().c_str());
    if (version == runningSoftware())
        return ImageResult::nothingToDo;

    if (!GetNewPackage(name))
        return ImageResult::failed;
    const bool isInstalled = Upgrade_Complete();
    logWarning(isInstalled ? "Upgrade to %s complete" : "Upgrade to %s failed at its last step", version->c_str());
    notifyUser(isInstalled ? TEXT_SOFTWARE_UPDATE_SUCCESSFUL : TEXT_SOFTWARE_UPDATE_FAILED);
    return isInstalled ? ImageResult::installed : ImageResult::failed;
}

void storeSoftwareInUse() {
    const std::string running = releaseOf(runningSoftware()), backup = releaseOf(backupSoftware());
    printLine("Software in use: %s", running.c_str());
    setSetting<eDATA_APPINUSE>(running);
    setSetting<eDATA_NVAPPINUSE>(running);
    setSetting<eDATA_BACKUPAPP>(backup);
    setSetting<eDATA_NVBACKUPAPP>(backup);
}
