// Parses URLs, checks which servers are accessed without the proxy, and hides passwords in URLs.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/delegates/delegate.h"

bool isWebUrl(std::string_view text);  // true if the text begins with http:// or https://, in lower case

struct UrlHost {
    std::string host;     // a name or an IP address, without brackets
    int port = 0;         // 0 if the URL has no port or an invalid one
    bool secure = false;  // https
};
// Returns 0, or -1 with an empty `host` if isWebUrl() is false.
int UTWEB_GetHostFromUrl(std::string_view url, UrlHost& host);

// An entry of the setting WMLEXCEPT. It applies if the host in a URL is one of these addresses, or a name that ends
// with `name`. The browser and OCSP then bypass the proxy; certificate enrolment does not.
struct ProxyException {
    std::string ipv4;
    std::string ipv6;
    std::string name;
};
inline Delegate<std::vector<ProxyException>()> proxyExceptions{"proxyExceptions"};

// These return 1 if an exception applies to the host, otherwise 0. UTWEB_IsUrlInWMLExceptList always returns 0 for
// https, and is only called by tests.
int UTWEB_IsPeerInWMLExceptList(std::string_view host);
int UTWEB_IsUrlInWMLExceptList(std::string_view url);

// Use these for every URL that is logged, printed or shown. urlWithoutCredentials replaces user name and password by
// asterisks. urlForLog also removes the query, which may contain user input.
std::string urlWithoutCredentials(std::string_view url);
std::string urlForLog(std::string_view url);
