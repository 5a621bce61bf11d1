// How SCEP travels: a GET over plain HTTP, with the operation and its message in the query.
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
std::optional<DCHttpTarget> digestURL(const ScepServer& server, std::string_view operation, std::string_view message);

std::optional<HttpReply> askScepServer(const ScepServer& server, std::string_view operation, std::string_view message);
