#include "application/53xx/push/trustedServers.h"

#include <algorithm>

#include "application/53xx/push/serverTexts.h"
#include "core/text/characterClass.h"
#include "manager/data/setting.h"
#include "platform/network/curlHandle.h"

namespace {

constexpr std::string_view SCHEME = "http://";

// The parts of a URL, as the HTTP client parses them.
struct UrlParts {
    explicit UrlParts(const std::string& url)
        : scheme(urlPart(url, CURLUPART_SCHEME)),
          host(urlPart(url, CURLUPART_HOST)),
          port(urlPart(url, CURLUPART_PORT)),
          path(urlPart(url, CURLUPART_PATH)),
          query(urlPart(url, CURLUPART_QUERY)),
          hasUser(!urlPart(url, CURLUPART_USER).empty()) {}

    bool hasServerOf(const UrlParts& other) const {
        return std::ranges::equal(host, other.host, {}, toAsciiLower, toAsciiLower) && port == other.port;
    }

    std::string scheme, host, port, path, query;
    bool hasUser;
};

// Some servers decode these to "." or "/", so such a path could escape from its folder.
bool canBeMisread(std::string path) {
    std::ranges::transform(path, path.begin(), toAsciiLower);
    return std::ranges::any_of(std::initializer_list<std::string_view>{"%2e", "%2f", "%5c", "\\"},
                               [&](auto escape) { return path.find(escape) != path.npos; });
}

bool isBelow(const std::string& path, const std::string& folder) {
    return path.starts_with(folder) &&
           (path.size() == folder.size() || folder.ends_with('/') || path[folder.size()] == '/');
}

bool allows(const std::string& entry, const UrlParts& requested) {
    if (entry.empty() || entry == "/")
        return false;
    const UrlParts trusted(entry.find("://") == entry.npos ? std::string(SCHEME) + entry : entry);
    if (trusted.scheme != "http" || trusted.host.empty() || !requested.hasServerOf(trusted))
        return false;
    if (trusted.path == "/")
        return true;
    if (canBeMisread(requested.path))
        return false;
    return trusted.query.empty() ? isBelow(requested.path, trusted.path)
                                 : requested.path == trusted.path && requested.query == trusted.query;
}

// Returns whether the entry has a plausible host name at its start or after "http://".
bool looksLikeServer(std::string_view entry) {
    constexpr std::string_view NOT_IN_HOSTS = "~`!@#$%^&*()_+=|{}[];\"',?";
    if (entry == "/")
        return true;
    if (const size_t scheme = entry.find(SCHEME); scheme != entry.npos)
        entry.remove_prefix(scheme + SCHEME.size());
    entry.remove_prefix(std::min(entry.find_first_not_of('/'), entry.size()));
    const std::string_view host = entry.substr(0, entry.find('/'));
    return !host.empty() && host.find_first_of(NOT_IN_HOSTS) == host.npos;
}

}  // namespace

bool websCheckTPSList() {
    return std::ranges::any_of(serverTexts(setting<eDATA_TPSLIST>()), looksLikeServer);
}

bool WebPushSecurityHandler(const std::string& url) {
    const bool isPlain = std::ranges::all_of(url, [](unsigned char octet) { return octet > ' ' && octet != 0x7F; });
    const UrlParts requested(url);
    return isPlain && requested.scheme == "http" && !requested.host.empty() && !requested.hasUser &&
           std::ranges::any_of(serverTexts(setting<eDATA_TPSLIST>()),
                               [&](const std::string& entry) { return allows(entry, requested); });
}
