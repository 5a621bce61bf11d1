#include "core/net/url.h"

#include <algorithm>
#include <charconv>

#include "platform/console/console.h"

namespace {

bool takePrefix(std::string_view& text, std::string_view prefix) {
    if (!text.starts_with(prefix))
        return false;
    text.remove_prefix(prefix.size());
    return true;
}

int portAfterColon(std::string_view text) {
    int port = 0;
    if (takePrefix(text, ":"))
        std::from_chars(text.data(), text.data() + text.size(), port);
    return port >= 0 && port <= 65535 ? port : 0;
}

bool covers(const ProxyException& exception, std::string_view host) {
    return host == exception.ipv4 || host == exception.ipv6 ||
           (!exception.name.empty() && host.ends_with(exception.name));
}

}  // namespace

bool isWebUrl(std::string_view text) {
    return text.starts_with("http://") || text.starts_with("https://");
}

int UTWEB_GetHostFromUrl(std::string_view url, UrlHost& host) {
    host = {};
    std::string_view rest = url;
    host.secure = takePrefix(rest, "https://");
    if (!host.secure && !takePrefix(rest, "http://")) {
        printLine("UTWEB_GetHostFromUrl: Bad URL '%s'.", urlWithoutCredentials(url).c_str());
        return -1;
    }
    // Only the real host counts: a host name in the query or the user name must not bypass the proxy.
    rest = rest.substr(0, rest.find_first_of("/?#"));
    if (const size_t at = rest.rfind('@'); at != std::string_view::npos)
        rest.remove_prefix(at + 1);
    const bool bracketed = takePrefix(rest, "[");
    const size_t end = std::min(rest.find(bracketed ? ']' : ':'), rest.size());
    host.host = rest.substr(0, end);
    host.port = portAfterColon(rest.substr(std::min(end + bracketed, rest.size())));
    return 0;
}

int UTWEB_IsPeerInWMLExceptList(std::string_view host) {
    if (host.empty())
        return 0;
    const auto exceptions = proxyExceptions();
    return std::any_of(exceptions.begin(), exceptions.end(),
                       [&](const ProxyException& exception) { return covers(exception, host); });
}

int UTWEB_IsUrlInWMLExceptList(std::string_view url) {
    UrlHost host;
    return UTWEB_GetHostFromUrl(url, host) == 0 && !host.secure && UTWEB_IsPeerInWMLExceptList(host.host);
}

std::string urlWithoutCredentials(std::string_view url) {
    const size_t at = url.rfind('@');
    if (at == std::string_view::npos)
        return std::string(url);
    const size_t schemeEnd = url.find("://");
    const size_t start = schemeEnd < url.find('@') ? schemeEnd + 3 : 0;
    return std::string(url.substr(0, start)) + "******" + std::string(url.substr(at));
}

std::string urlForLog(std::string_view url) {
    return urlWithoutCredentials(url.substr(0, url.find('?')));
}
