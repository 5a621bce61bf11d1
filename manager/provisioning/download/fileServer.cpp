#include "manager/provisioning/download/fileServer.h"

#include "core/net/ipMode.h"
#include "core/net/ipv6Address.h"
#include "manager/data/setting.h"

namespace {

struct ServerSettings {
    const char* scheme;
    SettingOf<SERVER_LIST_DATA> list;
    SettingOf<USHORT_DATA> port;
    SettingOf<ASCII_STR_DATA> directory;
    SettingOf<IPV4ADDR_DATA> inUse;
    SettingOf<ASCII_STR_DATA> inUseIPv6;
};

const ServerSettings& settingsOf(FileServer::Kind kind) {
    static constexpr ServerSettings HTTPS{"https://",   eDATA_TLSSRVR,     eDATA_TLSPORT,
                                          eDATA_TLSDIR, eDATA_CURRTLSSRVR, eDATA_CURRTLSSRVRIPV6STR};
    static constexpr ServerSettings HTTP{"http://",     eDATA_HTTPSRVR,     eDATA_HTTPPORT,
                                         eDATA_HTTPDIR, eDATA_CURRHTTPSRVR, eDATA_CURRHTTPSRVRIPV6STR};
    return kind == FileServer::Kind::https ? HTTPS : HTTP;
}

// Returns false if the server has no address of an IP version that the phone uses.
bool setInUse(const ServerSettings& settings, const Server& server) {
    CServerList& list = settings.list.get();
    const bool isInUse = stackConfiguredTo == IP_MODE_IPV4
                             ? server.ip != 0 && list.setInUseByIPv4(server.ip) && settings.inUse.set(server.ip)
                             : !is_ipv6_unspecified(server.ip6Address) && list.setInUseByIPv6(server.ip6Address) &&
                                   settings.inUseIPv6.set(ipv6Text(server.ip6Address));
    if (isInUse && !server.name.empty())
        list.setInUseByName(server.name);
    return isInUse;
}

std::string withSlashes(std::string directory) {
    if (!directory.starts_with('/'))
        directory.insert(0, "/");
    return directory.ends_with('/') ? directory : directory + '/';
}

}  // namespace

std::optional<FileServer> FileServer::SetServer(Kind kind, int after) {
    const ServerSettings& settings = settingsOf(kind);
    for (int number = after + 1; const CServerList::Entry entry = settings.list.get().getNth(number); ++number)
        if (setInUse(settings, *entry))
            return FileServer(kind, number, entry);
    return std::nullopt;
}

std::string FileServer::http_composeUri(const std::string& path, const SettingLines& pendingLines) const {
    const ServerSettings& settings = settingsOf(m_kind);
    return settings.scheme + host(valueAfter(pendingLines, eDATA_DOMAIN)) + ":" +
           valueAfter(pendingLines, settings.port) + withSlashes(valueAfter(pendingLines, settings.directory)) + path;
}

std::string FileServer::address() const {
    return m_entry->ip != 0 ? ipv4Text(m_entry->ip) : ipv6Text(m_entry->ip6Address);
}

std::string FileServer::host(const std::string& domain) const {
    const std::string& name = m_entry->name;
    if (name.empty())
        return m_entry->ip != 0 ? address() : '[' + address() + ']';
    return domain.empty() || name.find('.') != std::string::npos ? name : name + '.' + domain;
}
