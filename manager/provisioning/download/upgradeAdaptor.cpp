#include "manager/provisioning/download/upgradeAdaptor.h"

#include <algorithm>
#include <utility>

#include "core/log/eventLog.h"
#include "core/net/url.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/data/setting.h"
#include "manager/provisioning/download/httpDownload.h"
#include "manager/provisioning/download/scriptFetch.h"
#include "manager/provisioning/http/webPage.h"
#include "manager/provisioning/keptSettings.h"
#include "platform/console/console.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

using Number = SettingOf<USHORT_DATA>;

void copyIfChanged(Number from, Number to) {
    if (from.get() != to.get())
        to.set(from.get());
}

void saveStatus() {
    copyIfChanged(eDATA_APPDWNLDSTAT, eDATA_NVAPPDWNLDSTAT);
    copyIfChanged(eDATA_UPGRADESTAT, eDATA_NVUPGRADESTAT);
}

// Copies the settings with which the next start configures the network, before any script has run.
CKestrelUpgrade::ScriptResult storeNetworkSettings() {
    using enum CKestrelUpgrade::ScriptResult;
    copyIfChanged(eDATA_REUSETIME, eDATA_NVREUSETIME);
    copyIfChanged(eDATA_GRATNAV6, eDATA_NVGRATNAV6);
    copyIfChanged(eDATA_NDREDV6, eDATA_NVNDREDV6);
    copyIfChanged(eDATA_PINGREPLYV6, eDATA_NVPINGREPLYV6);
    const bool changesDhcp = setting<eDATA_DHCPSTAT>() != setting<eDATA_NVDHCPSTAT>();
    if (!changesDhcp && setting<eDATA_IPV6STAT>() == setting<eDATA_NVIPV6STAT>())
        return done;
    copyIfChanged(eDATA_IPV6STAT, eDATA_NVIPV6STAT);
    copyIfChanged(eDATA_DHCPSTAT, eDATA_NVDHCPSTAT);
    printLine("Network parameter update. %s reset occurs shortly...", changesDhcp ? "Hard" : "Soft");
    return changesDhcp ? restart : softReset;
}

void storeForFastStart(const SettingLines& lines) {
    FastMode& fastMode = FastMode::getInstance();
    fastMode.OpenSettingsBackupFile(true);
    for (const auto& [name, value] : lines)
        fastMode.ProcSET2Backup(name, value);
    fastMode.CloseSettingsBackupFile();
}

// A phone that has received its authorities over TLS runs no scripts from plain HTTP, since an attacker who answers
// DHCP requests may have sent those.
bool isAllowedSource(FileServer::Kind kind) {
    return kind == FileServer::Kind::https || !wereCasDownloadedByTls();
}

bool isFile(const std::string& content, const std::string& pathOrUrl) {
    const bool isPage = isWebPage(content);
    if (isPage)
        logWarning("The server has a web page in the place of %s", urlWithoutCredentials(pathOrUrl).c_str());
    return !content.empty() && !isPage;
}

}  // namespace

CKestrelUpgrade& CKestrelUpgrade::getInstance() {
    static NeverDestroyed<CKestrelUpgrade> adaptor;
    return *adaptor;
}

void CKestrelUpgrade::Init() {
    *this = {};
    beginDownloads();
}

CKestrelUpgrade::ScriptResult CKestrelUpgrade::http_getScript(FileServer::Kind kind) {
    auto server = FileServer::SetServer(kind);
    if (server && !isAllowedSource(kind)) {
        m_warnings.push_back(
            {"HTTPSRVR", "its scripts are not run: the phone has its TRUSTCERTS by TLS, and takes settings only so"});
        return ScriptResult::failed;
    }
    for (; server; server = server->next()) {
        ScriptFetch scripts(*server);
        const bool hasUpgradeScript = scripts.run();
        scripts.storeStatus();
        saveStatus();
        if (hasUpgradeScript) {
            m_server = server;
            return handle(scripts);
        }
        if (scripts.hasFailedDownload())
            m_skippedServers.push_back(*server);
        if (scripts.distrustsServer())  // already logged, but the phone did not know its log server then
            m_warnings.push_back({"TLSSRVR", "the phone does not trust the certificate of " + server->address()});
        recordMissing(scripts.hasFailedDownload());
    }
    return ScriptResult::failed;
}

CKestrelUpgrade::ScriptResult CKestrelUpgrade::handle(const ScriptFetch& scripts) {
    const SettingLines& lines = scripts.linesSet();
    if (!scripts.isComplete()) {
        recordMissing(scripts.hasFailedDownload());
        apply(scripts);
        return ScriptResult::done;
    }
    if (!confirmNotTruncated(lines)) {
        m_settings = Settings::incomplete;
        return ScriptResult::done;
    }
    m_settings = Settings::arrived;
    apply(scripts);
    storeForFastStart(lines);
    storeScripts(lines);
    return storeNetworkSettings();
}

void CKestrelUpgrade::apply(const ScriptFetch& scripts) {
    const std::vector<ScriptWarning> refused = applyLines(scripts.linesSet());
    m_warnings.insert(m_warnings.end(), refused.begin(), refused.end());
    m_warnings.insert(m_warnings.end(), scripts.warnings().begin(), scripts.warnings().end());
}

CKestrelUpgrade::LateScripts CKestrelUpgrade::fetchLateScripts() {
    using enum LateScripts;
    if (m_settings == Settings::arrived) {
        for (const FileServer& server : m_skippedServers)
            if (const auto found = fetchLateScriptsFrom(server); found && found != nothingNew)
                return *found;
        return lacksFile() ? unchanged : nothingNew;
    }
    for (const FileServer::Kind kind : {FileServer::Kind::https, FileServer::Kind::http})
        for (auto server = FileServer::SetServer(kind); server && isAllowedSource(kind); server = server->next())
            if (const auto found = fetchLateScriptsFrom(*server))
                return *found;
    return nothingNew;
}

std::optional<CKestrelUpgrade::LateScripts> CKestrelUpgrade::fetchLateScriptsFrom(FileServer server) {
    constexpr bool IS_RETRY = true;
    ScriptFetch scripts(server, IS_RETRY);
    if (!scripts.run())
        return std::nullopt;
    const SettingLines& lines = scripts.linesSet();
    if (!scripts.isComplete() || !confirmNotTruncated(lines))
        return LateScripts::nothingNew;
    scripts.storeStatus();
    saveStatus();
    m_server = std::move(server);
    m_settings = Settings::arrived;
    m_skippedServers.clear();
    if (!isSameAsKeptScripts(lines)) {
        storeScripts(lines);
        return LateScripts::changed;
    }
    applyLines(linesNotKept(lines));
    return LateScripts::unchanged;
}

bool CKestrelUpgrade::lacksFile() const {
    return std::ranges::any_of(m_files, [](const auto& file) { return !file.second.isDone; });
}

CKestrelUpgrade::Settings CKestrelUpgrade::settings() const {
    return m_settings == Settings::arrived && (lacksFile() || hasSkippedServer()) ? Settings::filesMissing : m_settings;
}

// A server with a failed disk also reports that it has no scripts. Only a phone that has never had any accepts that.
void CKestrelUpgrade::recordMissing(bool mayExist) {
    m_settings = mayExist || hasKeptScripts() ? Settings::incomplete : std::max(m_settings, Settings::none);
}

// While an administrator copies a script to the server, the first part of it looks like a complete script. So a script
// without the end of the previous one is only accepted when it has not changed for a while.
bool CKestrelUpgrade::confirmNotTruncated(const SettingLines& lines) {
    constexpr int MIN_TIMES_SEEN = 4;
    const std::string missing = firstTruncatedSetting(lines);
    if (missing.empty())
        return true;
    if (m_unconfirmedLines != lines) {
        logWarning("The scripts lack their former end, from SET %s on. That counts if it is still so in two minutes",
                   missing.c_str());
        m_unconfirmedLines = lines;
        m_timesSeen = 0;
    }
    return ++m_timesSeen >= MIN_TIMES_SEEN;
}

bool CKestrelUpgrade::http_getFile(const std::string& pathOrUrl, const Reader& read) {
    File& file = m_files[pathOrUrl];
    const std::string content = fetch(pathOrUrl, std::exchange(file.wasRequested, true)).value_or("");
    const uint64_t hash = std::hash<std::string>()(content);
    file.isDone = hash != file.rejectedId && isFile(content, pathOrUrl) && read(content);
    if (!file.isDone)
        file.rejectedId = hash;
    return file.isDone;
}

std::optional<std::string> CKestrelUpgrade::fetch(const std::string& pathOrUrl, bool isRetry) const {
    if (isWebUrl(pathOrUrl))
        return download({.url = pathOrUrl, .isRetry = isRetry}).content;
    if (!m_server)
        return std::nullopt;
    return download(
               {.url = m_server->http_composeUri(pathOrUrl), .serverNumber = m_server->number(), .isRetry = isRetry})
        .content;
}

bool DnldHTTPFile(const std::string& pathOrUrl, const CKestrelUpgrade::Reader& read) {
    CKestrelUpgrade& adaptor = CKestrelUpgrade::getInstance();
    return !adaptor.file(pathOrUrl).isDone && adaptor.http_getFile(pathOrUrl, read);
}
