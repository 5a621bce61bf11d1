#include "manager/provisioning/download/scriptFetch.h"

#include "core/log/eventLog.h"
#include "core/product/modelType.h"
#include "manager/data/platformCfg.h"
#include "manager/data/setting.h"
#include "manager/provisioning/download/httpDownload.h"
#include "manager/provisioning/script/upgradeStatus.h"

namespace {

constexpr int MOST_NESTED = 16;

enum Signalling { SIG_AS_INSTALLED = 0, SIG_H323 = 1, SIG_SIP = 2 };

std::string h323Script() {
    return eModelType == MODELTYPE_NOTSET ? "C472Hupgrade.txt" : "53x1Hupgrade.txt";
}

std::string sipScript() {
    return boardVariantFlag ? "K200Supgrade.txt" : "53x1Supgrade.txt";
}

std::string upgradeScript() {
    if (const int signalling = setting<eDATA_SIG>(); signalling != SIG_AS_INSTALLED)
        return signalling == SIG_SIP ? sipScript() : h323Script();
    std::string installed;
    platformCfgGet(PLATFORM_CFG, PLATFORM_SIGINUSE, installed);
    return installed == "H323" ? h323Script() : installed == "SIP" ? sipScript() : setting<eDATA_UPGRADEFILE>();
}

// A server that is being repaired may send a web page in the place of any file, and some editors save their texts in
// UTF-16. As a script either would say that nothing is set.
bool isScript(std::string_view content) {
    const size_t start = content.find_first_not_of(" \t\r\n\xEF\xBB\xBF");
    const bool isWebPage = start != content.npos && content[start] == '<';
    const bool isUtf16 = content.starts_with("\xFF\xFE") || content.starts_with("\xFE\xFF");
    return !content.empty() && !isWebPage && !isUtf16;
}

}  // namespace

ScriptFetch::ScriptFetch(FileServer server)
    : m_server(std::move(server)),
      m_context{.getScript = [this](const std::string& name) { return GetScript(name); },
                .isPlain = !m_server.IsSecure()} {}

bool ScriptFetch::runUpgradeScript() {
    const std::string name = upgradeScript();
    setSetting<eDATA_UPGRADEFILE>(name);
    setSetting<eDATA_UPGRADESTAT>(UPGRADE_NO_SCRIPT);
    if (!http_getScriptfile(name))
        return false;
    // The scripts may ask for the other signalling; once, or two of them could do so in turn for ever.
    if (const std::string other = upgradeScript(); other != name) {
        setSetting<eDATA_UPGRADEFILE>(other);
        http_getScriptfile(other);
    }
    setSetting<eDATA_UPGRADESTAT>(isComplete() ? UPGRADE_DONE : UPGRADE_NO_SETTINGS);
    return true;
}

bool ScriptFetch::readUpgradeScript() {
    m_context.isOnlyRead = true;
    return http_getScriptfile(upgradeScript());
}

bool ScriptFetch::GetScript(const std::string& name) {
    if (!m_context.isOnlyRead) {
        setSetting<eDATA_SETTINGSFILE>(name);
        setSetting<eDATA_UPGRADESTAT>(UPGRADE_NO_SETTINGS);
    }
    m_triedSettings = true;
    const bool hasRun = http_getScriptfile(name);
    m_gotSettings |= hasRun;
    return hasRun;
}

bool ScriptFetch::http_getScriptfile(const std::string& name) {
    if (m_depth == MOST_NESTED) {
        logWarning("Script %s is not fetched: too many are nested", name.c_str());
        return false;
    }
    const auto notSet = m_context.isOnlyRead ? m_context.linesSet : std::vector<FastMode::SettingLine>();
    const DownloadOutcome script = download({.url = m_server.http_composeUri(name, notSet),
                                             .serverNumber = m_server.number(),
                                             .isAskedAgain = m_context.isOnlyRead});
    if (!script.content || !isScript(*script.content)) {
        if (script.content && !m_context.isOnlyRead)
            logWarning("%s is no script, but empty, a web page or UTF-16", name.c_str());
        m_lostScript |= script.status != HTTP_NOT_FOUND;
        return false;
    }
    ++m_depth;
    IPTrunScript(*script.content, m_context);
    --m_depth;
    return true;
}
