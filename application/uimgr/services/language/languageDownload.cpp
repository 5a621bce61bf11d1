#include "application/uimgr/services/language/languageDownload.h"

#include <set>

#include "application/uimgr/services/language/multiLingual.h"
#include "core/log/eventLog.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"

namespace {

std::set<std::string> configuredFiles() {
    std::set<std::string> names;
    for (const DATA_TAG setting :
         {eDATA_LANG1FILE, eDATA_LANG2FILE, eDATA_LANG3FILE, eDATA_LANG4FILE, eDATA_LANGSYS, eDATA_LANGLARGEFONT})
        if (std::string name = settingAsText(setting); isLanguageFileName(name))
            names.insert(std::move(name));
    return names;
}

}  // namespace

bool downloadLanguageFiles() {
    bool hasNewFile = false;
    for (const std::string& name : configuredFiles())
        hasNewFile |= fetchLanguageFile(name, [&](const std::string& content) {
            std::string problem;
            const bool isStored = storeLanguageFile(name, content, problem);
            if (!isStored)
                logWarning("Language file \"%s\" of the server is left out: %s", name.c_str(), problem.c_str());
            return isStored;
        });
    return hasNewFile;
}

// A user may have logged in before their language was downloaded.
void showDownloadedLanguage() {
    const bool hasUser = userIsLoggedIn;
    if (!configuredFiles().empty())
        CMultiLingual::getInstance()->onLanguageSetting(hasUser ? eDATA_NVLANGUSER : eDATA_NVLANGFILE);
}
