// Sends SCEP requests: a GET by plain HTTP, with the operation and its message in the query of the URL.
#pragma once

#include "manager/digcert/plainHttp.h"

struct ScepServer {
    std::string url;    // "http://..."
    std::string proxy;  // "host:port", or empty
};

struct DCHttpTarget {
    HttpTarget target;
    std::string request;
};
// Prepares a request. None: the URL or the proxy is not valid.
std::optional<DCHttpTarget> digestURL(const ScepServer& server, std::string_view operation, std::string_view message);

// Sends a request and waits for the reply. None: there was none, or only an HTTP error.
std::optional<HttpReply> askScepServer(const ScepServer& server, std::string_view operation, std::string_view message);
