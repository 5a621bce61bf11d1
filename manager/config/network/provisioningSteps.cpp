#include "manager/config/network/provisioningSteps.h"

#include <strings.h>

#include "application/uimgr/services/language/languageDownload.h"
#include "core/log/eventLog.h"
#include "core/process/fastMode.h"
#include "core/process/fileStore.h"
#include "core/process/reboot.h"
#include "manager/audio/tuning/tuningFiles.h"
#include "manager/config/link/linkServices.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/graphics/surface/pictureDecoder.h"
#include "manager/provisioning/download/httpDownload.h"
#include "manager/provisioning/download/upgradeAdaptor.h"
#include "manager/provisioning/upgrade/softwareUpgrade.h"
#include "manager/resources/texts/textIds.h"
#include "platform/files/atomicWrite.h"

namespace {

using ScriptResult = CKestrelUpgrade::ScriptResult;

constexpr char LANGUAGE_FOLDER[] = "/VelorDir/customerdata/lang/";

// Names are resolved in this order. The call servers come first, since the phone cannot work without them.
constexpr SettingOf<SERVER_LIST_DATA> NAMED_SERVERS[] = {eDATA_MCIPADD, eDATA_TLSSRVR,   eDATA_HTTPSRVR,
                                                         eDATA_CNASRVR, eDATA_LOGSRVR,   eDATA_RTCPMON,
                                                         eDATA_SNMPADD, eDATA_VDHCPSRVR, eDATA_VUMCIPADD};

bool isPictureName(const std::string& name) {
    const auto endsWith = [&](std::string_view ending) {
        return name.size() > ending.size() &&
               strcasecmp(name.c_str() + name.size() - ending.size(), ending.data()) == 0;
    };
    return isPlainFileName(name) && (endsWith(".jpg") || endsWith(".jpeg") || endsWith(".png"));
}

NetSetupResult afterDownloads() {
    showBootTexts(TEXT_STARTING, TEXT_STAR_TO_PROGRAM);
    return addressHasChanged() ? NetSetupResult::softReset : NetSetupResult::done;
}

ScriptResult runScripts(CKestrelUpgrade& adaptor) {
    setting<eDATA_TLSSRVR>().resolveDNS();
    setting<eDATA_HTTPSRVR>().resolveDNS();
    const ScriptResult overTls = adaptor.http_getScript(FileServer::Kind::https);
    return overTls == ScriptResult::failed ? adaptor.http_getScript(FileServer::Kind::http) : overTls;
}

}  // namespace

NetSetupResult downloadAndProcessConfigFile() {
    CKestrelUpgrade& adaptor = CKestrelUpgrade::getInstance();
    adaptor.Init();
    if (FastMode::getInstance().isFast())
        return NetSetupResult::done;
    switch (runScripts(adaptor)) {
        case ScriptResult::restart:
            return NetSetupResult::restart;
        case ScriptResult::softReset:
            return NetSetupResult::softReset;
        default:
            return afterDownloads();
    }
}

NetSetupResult fetchLanguages() {
    if (!CKestrelUpgrade::getInstance().settingsHaveArrived())
        return afterDownloads();
    const bool hasNewFiles = downloadLanguageFiles();
    if (hasNewFiles || !bootStatusScreenRemoved)  // without new files this would only disturb the user
        showDownloadedLanguage();
    return afterDownloads();
}

// The picture is stored in the folder of the language files. The phone keeps the previous one until a new one has
// arrived.
NetSetupResult fetchScreenSaver() {
    constexpr size_t MAX_PICTURE_SIZE = 1 << 20;
    const std::string name = setting<eDATA_SCREENSAVER>();
    if (name.empty() || !CKestrelUpgrade::getInstance().settingsHaveArrived())
        return NetSetupResult::done;
    if (!isPictureName(name)) {
        logWarning("SCREENSAVER names no picture: \"%s\"", name.c_str());
        return NetSetupResult::done;
    }
    DnldHTTPFile(name, [&](const std::string& picture) {
        const std::string path = LANGUAGE_FOLDER + name;
        const bool isStored = picture.size() <= MAX_PICTURE_SIZE &&
                              !decodePicture(picture.data(), picture.size()).isNull() &&
                              (readWholeFile(path) == picture || atomicWrite(phonePath(path), picture));
        if (!isStored)
            logWarning("What the server has for the screen saver is no picture, or too large: \"%s\"", name.c_str());
        return isStored;
    });
    return afterDownloads();
}

// Without a file server the phone uses the last tuning file that it has fetched.
NetSetupResult loadTuningPatch() {
    LoadPatchFile([](const std::string& name, const TuningReader& read) {
        return CKestrelUpgrade::getInstance().settingsHaveArrived() && DnldHTTPFile(name, read);
    });
    return afterDownloads();
}

void lookUpServerNames(Deadline deadline) {
    for (const auto& list : NAMED_SERVERS)
        list.get().resolveDNS(deadline);
}

// If the name servers do not answer in time, the phone starts anyway, and asks them again later.
NetSetupResult resolveServerListNames() {
    lookUpServerNames(10s);
    return NetSetupResult::done;
}

// Restarts the phone itself rather than return `restart`: IPTnetSet limits the number of these results, and the limit
// must not hold back new software.
NetSetupResult installNewSoftware() {
    if (CheckNewImage() == ImageResult::installed)
        ReBootIPT("New software has been installed");
    return afterDownloads();
}

NetSetupResult applyLinkSettings() {
    updateLinkServices();
    return NetSetupResult::done;
}
