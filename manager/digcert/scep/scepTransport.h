// Sends SCEP requests by plain HTTP: each is a GET with the operation and its message in the query of the URL.
#pragma once

#include "manager/digcert/plainHttp.h"

struct ScepServer {
    std::string url;    // "http://..."
    std::string proxy;  // "host:port", or empty
};

// An HTTP request, and where to send it.
struct DCHttpTarget {
    HttpTarget target;    // the web server or its proxy
    std::string request;  // the complete HTTP request
};
// Creates the HTTP request, with the message escaped in the URL's query. Returns std::nullopt if the URL or the proxy
// is invalid.
std::optional<DCHttpTarget> digestURL(const ScepServer& server, std::string_view operation, std::string_view message);

// Sends a request and blocks until the reply has arrived, for at most three minutes. Returns std::nullopt if
// `server` is invalid, no reply has arrived, it is too long, or its HTTP status is not 200.
std::optional<HttpReply> queryScepServer(const ScepServer& server, std::string_view operation,
                                         std::string_view message);
