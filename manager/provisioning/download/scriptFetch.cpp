#include "manager/provisioning/download/scriptFetch.h"

#include "core/log/eventLog.h"
#include "core/net/url.h"
#include "core/product/modelType.h"
#include "manager/data/platformCfg.h"
#include "manager/data/setting.h"
#include "manager/provisioning/download/httpDownload.h"
#include "manager/provisioning/script/scriptLanguage.h"
#include "manager/provisioning/script/upgradeStatus.h"

namespace {

constexpr int MAX_DEPTH = 16;

constexpr std::string_view SIG_H323 = "1", SIG_SIP = "2";  // with any other value, the installed signalling is used

std::string h323Script() {
    return eModelType == MODELTYPE_NOTSET ? "C472Hupgrade.txt" : "53x1Hupgrade.txt";
}

std::string sipScript() {
    return boardVariantFlag ? "K200Supgrade.txt" : "53x1Supgrade.txt";
}

}  // namespace

ScriptFetch::ScriptFetch(FileServer server, bool isRetry)
    : m_server(std::move(server)), m_isRetry(isRetry), m_context{.getScript = [this](const std::string& name) {
          return GetScript(name);
      }} {}

bool ScriptFetch::run() {
    m_upgradeFile = upgradeScript();
    m_hasUpgradeScript = http_getScriptfile(m_upgradeFile);
    if (!m_hasUpgradeScript)
        return false;
    // The scripts may have changed the signalling, which has another upgrade script. This is followed only once, since
    // two scripts could switch back and forth indefinitely.
    if (const std::string other = upgradeScript(); other != m_upgradeFile) {
        m_upgradeFile = other;
        http_getScriptfile(other);
    }
    if (!isComplete() && !m_hasFailedDownload)
        m_context.warnings.push_back(
            {"GET " + urlWithoutCredentials(m_settingsFile),
             "the server has no such file. Until then no languages and certificates are fetched"});
    return true;
}

void ScriptFetch::storeStatus() const {
    setSetting<eDATA_UPGRADEFILE>(m_upgradeFile);
    if (!m_settingsFile.empty())
        setSetting<eDATA_SETTINGSFILE>(m_settingsFile);
    setSetting<eDATA_UPGRADESTAT>(!m_hasUpgradeScript ? UPGRADE_NO_SCRIPT
                                  : isComplete()      ? UPGRADE_DONE
                                                      : UPGRADE_NO_SETTINGS);
}

std::string ScriptFetch::upgradeScript() const {
    const std::string signalling = valueAfter(m_context.linesSet, eDATA_SIG);
    if (signalling == SIG_H323)
        return h323Script();
    if (signalling == SIG_SIP)
        return sipScript();
    std::string installed;
    platformCfgGet(PLATFORM_CFG, PLATFORM_SIGINUSE, installed);
    return installed == "H323" ? h323Script() : installed == "SIP" ? sipScript() : setting<eDATA_UPGRADEFILE>();
}

bool ScriptFetch::GetScript(const std::string& name) {
    m_settingsFile = name;
    const bool isRead = http_getScriptfile(name);
    m_hasSettingsScript |= isRead;
    return isRead;
}

bool ScriptFetch::http_getScriptfile(const std::string& name) {
    if (m_depth == MAX_DEPTH) {
        logWarning("Script %s is not fetched: too many are nested", name.c_str());
        return false;
    }
    const DownloadOutcome script = download({.url = m_server.http_composeUri(name, m_context.linesSet),
                                             .serverNumber = m_server.number(),
                                             .isRetry = m_isRetry});
    if (!script.content || !isScript(*script.content)) {
        if (script.content && !m_isRetry)
            logWarning("%s is no script, but empty, a web page or another text", name.c_str());
        m_hasFailedDownload |= script.status != HTTP_NOT_FOUND;
        m_distrustsServer |= script.isServerUntrusted;
        return false;
    }
    ++m_depth;
    readScript(*script.content, m_context);
    --m_depth;
    return true;
}
