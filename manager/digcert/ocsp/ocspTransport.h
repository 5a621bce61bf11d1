// Sends a request to an OCSP responder: by GET or POST, directly or through a proxy, with or without TLS.
#pragma once

#include "manager/digcert/plainHttp.h"

struct ResponderUrl {
    std::string text;
    std::string host;
    uint16_t port = 0;
    std::string path;
    bool secure = false;

    static std::optional<ResponderUrl> of(const std::string& text);  // std::nullopt if it is invalid
};

struct OcspRoute {
    bool prefersGet = false;          // a request that is too long for a URL still uses POST
    std::optional<HttpTarget> proxy;  // ignored for a responder with TLS
    TlsOptions tls;                   // only used for a responder with TLS
    Deadline deadline = 50s;          // for request and response, which also end after 5 seconds without data
};

// Blocks until the response has arrived, and returns it undecoded, or std::nullopt after a timeout or an HTTP error.
std::optional<std::string> process_responder(const ResponderUrl& url, const OcspRoute& route, std::string_view query);
