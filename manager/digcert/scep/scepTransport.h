// Sends SCEP requests: a GET by plain HTTP, with the operation and its message in the query of the URL.
#pragma once

#include "manager/digcert/plainHttp.h"

struct ScepServer {
    std::string url;    // "http://..."
    std::string proxy;  // "host:port", or empty
};

struct DCHttpTarget {
    HttpTarget target;    // the web server or its proxy
    std::string request;  // the whole HTTP request
};
// Prepares a request, and escapes the message for the URL. None: the URL or the proxy is not valid.
std::optional<DCHttpTarget> digestURL(const ScepServer& server, std::string_view operation, std::string_view message);

// Sends a request and waits up to three minutes for the reply. None: digestURL refuses the server, no reply has come,
// it is too long, or its HTTP status is not 200.
std::optional<HttpReply> queryScepServer(const ScepServer& server, std::string_view operation,
                                         std::string_view message);
