#include "application/uimgr/services/language/languageDownload.h"

#include <set>

#include "application/uimgr/services/language/multiLingual.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/log/eventLog.h"
#include "manager/data/setting.h"

namespace {

std::set<std::string> wantedFiles() {
    std::set<std::string> names;
    for (const DATA_TAG setting :
         {eDATA_LANG1FILE, eDATA_LANG2FILE, eDATA_LANG3FILE, eDATA_LANG4FILE, eDATA_LANGSYS, eDATA_LANGLARGEFONT})
        if (std::string name = settingAsText(setting); isLanguageFileName(name))
            names.insert(std::move(name));
    return names;
}

}  // namespace

void downloadLanguageFiles() {
    const std::set<std::string> names = wantedFiles();
    for (const std::string& name : names)
        fetchLanguageFile(name, [&](const std::string& content) {
            std::string problem;
            if (storeLanguageFile(name, content, problem))
                return true;
            logWarning("Language file \"%s\" of the server is left out: %s", name.c_str(), problem.c_str());
            return false;
        });
    // Somebody may have logged in before his language came.
    const bool hasUser = !CUIMgr::getInstance()->TmpUserLoggedOn;
    if (!names.empty())
        CMultiLingual::getInstance()->onLanguageSetting(hasUser ? eDATA_NVLANGUSER : eDATA_NVLANGFILE);
}
