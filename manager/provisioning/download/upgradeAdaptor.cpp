#include "manager/provisioning/download/upgradeAdaptor.h"

#include <algorithm>

#include "manager/data/setting.h"
#include "manager/provisioning/download/scriptFetch.h"
#include "manager/provisioning/keptSettings.h"
#include "manager/provisioning/upgrade/imageName.h"
#include "platform/board/upgrade.h"
#include "platform/console/console.h"

namespace {

using Number = SettingOf<USHORT_DATA>;

// Answers whether that was a change.
bool keep(Number value, Number kept) {
    return value.get() != kept.get() && kept.set(value.get());
}

void keepStatus() {
    keep(eDATA_APPDWNLDSTAT, eDATA_NVAPPDWNLDSTAT);
    keep(eDATA_UPGRADESTAT, eDATA_NVUPGRADESTAT);
}

// The network is set up from the kept values, before any script has run.
CKestrelUpgrade::ScriptResult keepNetworkSettings() {
    using enum CKestrelUpgrade::ScriptResult;
    keep(eDATA_REUSETIME, eDATA_NVREUSETIME);
    keep(eDATA_GRATNAV6, eDATA_NVGRATNAV6);
    keep(eDATA_NDREDV6, eDATA_NVNDREDV6);
    keep(eDATA_PINGREPLYV6, eDATA_NVPINGREPLYV6);
    const bool changesIPv6 = keep(eDATA_IPV6STAT, eDATA_NVIPV6STAT);
    const bool changesDhcp = keep(eDATA_DHCPSTAT, eDATA_NVDHCPSTAT);
    if (!changesIPv6 && !changesDhcp)
        return done;
    printLine("Network parameter update. %s reset occurs shortly...", changesDhcp ? "Hard" : "Soft");
    return changesDhcp ? restart : softReset;
}

void keepForFastStart(const std::vector<FastMode::SettingLine>& lines) {
    FastMode& fastMode = FastMode::getInstance();
    fastMode.OpenSettingsBackupFile(true);
    for (const auto& [name, value] : lines)
        fastMode.ProcSET2Backup(name, value);
    fastMode.CloseSettingsBackupFile();
}

bool isUrl(const std::string& text) {
    return text.starts_with("http://") || text.starts_with("https://");
}

bool nameOtherSoftware(const std::vector<FastMode::SettingLine>& lines) {
    const auto line = std::ranges::find(lines, "APPNAME", &FastMode::SettingLine::first);
    const auto version = line == lines.end() ? std::nullopt : versionInImageName(line->second);
    return version && version != runningSoftware();
}

}  // namespace

CKestrelUpgrade& CKestrelUpgrade::getInstance() {
    static auto& adaptor = *new CKestrelUpgrade;
    return adaptor;
}

void CKestrelUpgrade::Init() {
    *this = {};
    downloadFromPresentAddress();
}

CKestrelUpgrade::ScriptResult CKestrelUpgrade::http_getScript(FileServer::Kind kind) {
    for (auto server = FileServer::SetServer(kind); server; server = server->next()) {
        ScriptFetch fetch(*server);
        const bool hasRun = fetch.runUpgradeScript();
        m_hasAsked = true;
        m_lostScript |= fetch.hasLostScript();
        keepStatus();
        if (!hasRun)
            continue;
        m_server = server;
        m_settingsHaveArrived = fetch.isComplete();
        if (!m_settingsHaveArrived)
            return ScriptResult::done;
        keepForFastStart(fetch.linesSet());
        keepScripts(fetch.linesSet());
        return keepNetworkSettings();
    }
    return ScriptResult::failed;
}

CKestrelUpgrade::Found CKestrelUpgrade::lookForScripts() {
    for (const FileServer::Kind kind : {FileServer::Kind::https, FileServer::Kind::http})
        for (auto server = FileServer::SetServer(kind); server; server = server->next()) {
            ScriptFetch fetch(*server);
            if (!fetch.readUpgradeScript())
                continue;
            if (!fetch.isComplete())
                return Found::nothing;
            m_server = server;
            m_settingsHaveArrived = true;
            m_hasLostFile = false;
            if (areKept(fetch.linesSet()) && !nameOtherSoftware(fetch.linesSet()))
                return Found::theSame;
            keepScripts(fetch.linesSet());
            return Found::others;
        }
    return Found::nothing;
}

std::optional<std::string> CKestrelUpgrade::http_getFile(const std::string& pathOrUrl) {
    DownloadOutcome file = fetch(pathOrUrl);
    m_hasLostFile |= m_server && !isUrl(pathOrUrl) && !file.content && !file.isRefused();
    return file.content && !file.content->empty() ? std::move(file.content) : std::nullopt;
}

DownloadOutcome CKestrelUpgrade::fetch(const std::string& pathOrUrl, bool isAskedAgain) const {
    if (isUrl(pathOrUrl))
        return download({.url = pathOrUrl, .isAskedAgain = isAskedAgain});
    if (!m_server)
        return {};
    return download({.url = m_server->http_composeUri(pathOrUrl),
                     .serverNumber = m_server->number(),
                     .isAskedAgain = isAskedAgain});
}

std::optional<std::string> DnldHTTPFile(const std::string& pathOrUrl) {
    return CKestrelUpgrade::getInstance().http_getFile(pathOrUrl);
}
