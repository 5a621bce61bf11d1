// Web addresses: the host of one, and whether it is reached without the proxy.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/questions/question.h"

bool isWebUrl(std::string_view text);  // begins with http:// or https://

struct UrlHost {
    std::string host;  // an IPv6 address without its brackets
    int port = 0;      // 0: not given
    bool secure = false;
};
int UTWEB_GetHostFromUrl(std::string_view url, UrlHost& host);  // 0, or -1 for anything but http:// and https://

// A server that is reached without the proxy: by an address, or all hosts whose names end with the name.
struct ProxyException {
    std::string ipv4;
    std::string ipv6;
    std::string name;
};
inline Question<std::vector<ProxyException>()> proxyExceptions{"proxyExceptions"};

int UTWEB_IsPeerInWMLExceptList(std::string_view host);  // 1 or 0
int UTWEB_IsUrlInWMLExceptList(std::string_view url);    // always 0 for a secure one

// For console, log and screen: stars stand for all between the scheme and the last "@", also in a malformed URL or in a
// list.
std::string urlWithoutCredentials(std::string_view url);
// And of a request: its query may hold what the user has typed.
std::string urlForLog(std::string_view url);
