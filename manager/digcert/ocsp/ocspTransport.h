// Sends a question to an OCSP responder: by GET or POST, directly or through a proxy, with or without TLS.
#pragma once

#include "manager/digcert/plainHttp.h"

struct ResponderUrl {
    std::string text;
    std::string host;
    uint16_t port = 0;
    std::string path;
    bool secure = false;

    static std::optional<ResponderUrl> of(const std::string& text);  // none: `text` is no valid URL
};

struct OcspRoute {
    bool prefersGet = false;          // a question that is too long for a URL still goes by POST
    std::optional<HttpTarget> proxy;  // not used for a responder with TLS
    TlsOptions tls;                   // only used for a responder with TLS
    Deadline end = 50s;               // of the whole exchange, which also ends after 5 seconds of silence
};

// Waits for the responder's answer and returns it, undecoded. None: there was none in time, or only an HTTP error.
std::optional<std::string> process_responder(const ResponderUrl& url, const OcspRoute& route, std::string_view query);
