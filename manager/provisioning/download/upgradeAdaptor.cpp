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

namespace {

using Number = SettingOf<USHORT_DATA>;

void keep(Number value, Number kept) {
    if (value.get() != kept.get())
        kept.set(value.get());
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
    const bool changesDhcp = setting<eDATA_DHCPSTAT>() != setting<eDATA_NVDHCPSTAT>();
    if (!changesDhcp && setting<eDATA_IPV6STAT>() == setting<eDATA_NVIPV6STAT>())
        return done;
    keep(eDATA_IPV6STAT, eDATA_NVIPV6STAT);
    keep(eDATA_DHCPSTAT, eDATA_NVDHCPSTAT);
    printLine("Network parameter update. %s reset occurs shortly...", changesDhcp ? "Hard" : "Soft");
    return changesDhcp ? restart : softReset;
}

void keepForFastStart(const SettingLines& lines) {
    FastMode& fastMode = FastMode::getInstance();
    fastMode.OpenSettingsBackupFile(true);
    for (const auto& [name, value] : lines)
        fastMode.ProcSET2Backup(name, value);
    fastMode.CloseSettingsBackupFile();
}

// Whoever can answer DHCP may have sent a plain script.
bool mayRule(FileServer::Kind kind) {
    return kind == FileServer::Kind::https || !haveAuthoritiesByTls();
}

bool isFile(const std::string& content, const std::string& pathOrUrl) {
    const bool isPage = isWebPage(content);
    if (isPage)
        logWarning("The server has a web page in the place of %s", urlWithoutCredentials(pathOrUrl).c_str());
    return !content.empty() && !isPage;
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
    auto server = FileServer::SetServer(kind);
    if (server && !mayRule(kind)) {
        m_slips = {
            {"HTTPSRVR", "its scripts are not run: the phone has its TRUSTCERTS by TLS, and takes settings only so"}};
        return ScriptResult::failed;
    }
    for (; server; server = server->next()) {
        ScriptFetch scripts(*server);
        const bool areRead = scripts.read();
        scripts.noteStatus();
        keepStatus();
        if (areRead) {
            m_server = server;
            return take(scripts);
        }
        if (scripts.hasLostScript())
            m_passedOver.push_back(*server);
        noteMissing(scripts.hasLostScript());
    }
    return ScriptResult::failed;
}

CKestrelUpgrade::ScriptResult CKestrelUpgrade::take(const ScriptFetch& scripts) {
    const SettingLines& lines = scripts.linesSet();
    if (!scripts.isComplete()) {
        noteMissing(scripts.hasLostScript());
        apply(scripts);
        return ScriptResult::done;
    }
    if (!areWhole(lines)) {
        m_settings = Settings::lost;
        return ScriptResult::done;
    }
    m_settings = Settings::arrived;
    apply(scripts);
    keepForFastStart(lines);
    keepScripts(lines);
    return keepNetworkSettings();
}

void CKestrelUpgrade::apply(const ScriptFetch& scripts) {
    m_slips = applyLines(scripts.linesSet());
    m_slips.insert(m_slips.end(), scripts.slips().begin(), scripts.slips().end());
}

CKestrelUpgrade::Found CKestrelUpgrade::lookForScripts() {
    using enum Found;
    if (m_settings == Settings::arrived) {
        for (const FileServer& server : m_passedOver)
            if (const auto found = lookAt(server); found && found != nothing)
                return *found;
        return lacksFile() ? theSame : nothing;
    }
    for (const FileServer::Kind kind : {FileServer::Kind::https, FileServer::Kind::http})
        for (auto server = FileServer::SetServer(kind); server && mayRule(kind); server = server->next())
            if (const auto found = lookAt(*server))
                return *found;
    return nothing;
}

std::optional<CKestrelUpgrade::Found> CKestrelUpgrade::lookAt(FileServer server) {
    constexpr bool IS_ASKED_AGAIN = true;
    ScriptFetch scripts(server, IS_ASKED_AGAIN);
    if (!scripts.read())
        return std::nullopt;
    const SettingLines& lines = scripts.linesSet();
    if (!scripts.isComplete() || !areWhole(lines))
        return Found::nothing;
    m_server = std::move(server);
    m_settings = Settings::arrived;
    m_passedOver.clear();
    if (!areKept(lines)) {
        keepScripts(lines);
        return Found::others;
    }
    applyLines(linesOfOneStart(lines));
    return Found::theSame;
}

bool CKestrelUpgrade::lacksFile() const {
    return std::ranges::any_of(m_files, [](const auto& file) { return !file.second.isSettled; });
}

CKestrelUpgrade::Settings CKestrelUpgrade::settings() const {
    return m_settings == Settings::arrived && (lacksFile() || hasPassedOver()) ? Settings::partly : m_settings;
}

// A server without its disk says that it has no scripts. Only a phone that has never had any believes that.
void CKestrelUpgrade::noteMissing(bool isLost) {
    m_settings = isLost || haveKeptScripts() ? Settings::lost : std::max(m_settings, Settings::none);
}

// While a file is being copied, or when that has broken off, half of it looks like a whole one.
bool CKestrelUpgrade::areWhole(const SettingLines& lines) {
    constexpr int OFTEN_ENOUGH = 4;
    const std::string missing = missingEndOf(lines);
    if (missing.empty())
        return true;
    if (m_doubted != lines) {
        logWarning("The scripts lack their former end, from SET %s on. That counts if it is still so in two minutes",
                   missing.c_str());
        m_doubted = lines;
        m_timesSeen = 0;
    }
    return ++m_timesSeen >= OFTEN_ENOUGH;
}

bool CKestrelUpgrade::http_getFile(const std::string& pathOrUrl, const Reader& read) {
    File& file = m_files[pathOrUrl];
    const std::string content = fetch(pathOrUrl, std::exchange(file.isAskedAgain, true)).value_or("");
    const uint64_t hash = std::hash<std::string>()(content);
    file.isSettled = hash != file.useless && isFile(content, pathOrUrl) && read(content);
    if (!file.isSettled)
        file.useless = hash;
    return file.isSettled;
}

std::optional<std::string> CKestrelUpgrade::fetch(const std::string& pathOrUrl, bool isAskedAgain) const {
    if (isWebUrl(pathOrUrl))
        return download({.url = pathOrUrl, .isAskedAgain = isAskedAgain}).content;
    if (!m_server)
        return std::nullopt;
    return download({.url = m_server->http_composeUri(pathOrUrl),
                     .serverNumber = m_server->number(),
                     .isAskedAgain = isAskedAgain})
        .content;
}

bool DnldHTTPFile(const std::string& pathOrUrl, const CKestrelUpgrade::Reader& read) {
    CKestrelUpgrade& adaptor = CKestrelUpgrade::getInstance();
    return !adaptor.file(pathOrUrl).isSettled && adaptor.http_getFile(pathOrUrl, read);
}
