// How a question reaches an OCSP responder: by GET or POST, directly, through the proxy or under TLS.
#pragma once

#include "manager/digcert/plainHttp.h"

struct ResponderUrl {
    std::string text;
    std::string host;
    uint16_t port = 0;
    std::string path;
    bool secure = false;

    static std::optional<ResponderUrl> of(const std::string& text);
};

struct OcspRoute {
    bool prefersGet = false;
    std::optional<HttpTarget> proxy;  // never for a secure responder
    TlsOptions tls;
    Deadline end = 50s;
};

// The responder's answer; none when there is none within some seconds.
std::optional<std::string> process_responder(const ResponderUrl& url, const OcspRoute& route, std::string_view query);
