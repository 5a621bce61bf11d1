// Takes web addresses apart, tells which servers need no proxy, and hides passwords in addresses.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/delegates/delegate.h"

bool isWebUrl(std::string_view text);  // begins with http:// or https://, in small letters

struct UrlHost {
    std::string host;     // a name or an IP address, without brackets
    int port = 0;         // 0: the address has no port, or no valid one
    bool secure = false;  // https
};
int UTWEB_GetHostFromUrl(std::string_view url, UrlHost& host);  // 0: done. -1: isWebUrl() is false; `host` is empty

// An entry of the setting WMLEXCEPT. It covers a host if the URL names that by one of these addresses, or by a name
// that ends with `name`. Browser and OCSP then do without the proxy; requests for certificates do not.
struct ProxyException {
    std::string ipv4;
    std::string ipv6;
    std::string name;
};
inline Delegate<std::vector<ProxyException>()> proxyExceptions{"proxyExceptions"};

// 1: one of the exceptions covers the host. 0: none does. UTWEB_IsUrlInWMLExceptList always returns 0 for https; only
// tests call it.
int UTWEB_IsPeerInWMLExceptList(std::string_view host);
int UTWEB_IsUrlInWMLExceptList(std::string_view url);

// Use these for everything that is logged, printed or shown. urlWithoutCredentials puts stars in place of user name and
// password. urlForLog also leaves out all from the "?" on, which may contain what the user has typed.
std::string urlWithoutCredentials(std::string_view url);
std::string urlForLog(std::string_view url);
