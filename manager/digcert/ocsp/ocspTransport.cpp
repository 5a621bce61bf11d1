#include "manager/digcert/ocsp/ocspTransport.h"

#include <openssl/ocsp.h>

#include "core/net/base64.h"
#include "manager/digcert/certLog.h"
#include "manager/digcert/openSsl.h"
#include "platform/octets/octetReader.h"

namespace {

constexpr int OK = 200;

// Needed because a responder may keep the connection open after its response.
bool isComplete(const HttpReply& reply) {
    return reply.status != OK || Owned<OCSP_RESPONSE, OCSP_RESPONSE_free>(fromDer(d2i_OCSP_RESPONSE, reply.body));
}

// Returns whether the URL has at most 255 characters with the request in Base64.
bool fitsGet(const ResponderUrl& url, std::string_view query) {
    return std::ssize(query) < (765 - 3 * std::ssize(url.text)) / 4 - 2;
}

std::string ocsp_sendreq_new(const ResponderUrl& url, bool prefersGet, bool viaProxy, std::string_view query) {
    const std::string& resource = viaProxy ? url.text : url.path;
    if (prefersGet && fitsGet(url, query))
        return requestHead("GET " + resource + (resource.ends_with('/') ? "" : "/") + base64_encode(octetsOf(query)),
                           url.text) +
               "\r\n";
    return requestHead("POST " + resource, url.text) +
           "Content-Type: application/ocsp-request\r\nContent-Length: " + std::to_string(query.size()) + "\r\n\r\n" +
           std::string(query);
}

}  // namespace

std::optional<ResponderUrl> ResponderUrl::of(const std::string& text) {
    char *host = nullptr, *path = nullptr;
    int secure = 0, port = 0;
    if (text.empty() || !fitsRequestLine(text) ||
        OSSL_HTTP_parse_url(text.c_str(), &secure, nullptr, &host, nullptr, &port, &path, nullptr, nullptr) != 1)
        return std::nullopt;
    ResponderUrl url{text, host, static_cast<uint16_t>(port), path, secure != 0};
    OPENSSL_free(host);
    OPENSSL_free(path);
    std::erase_if(url.host, [](char character) { return character == '[' || character == ']'; });
    return url;
}

std::optional<std::string> process_responder(const ResponderUrl& url, const OcspRoute& route, std::string_view query) {
    const HttpLimits limits{
        .idleTimeout = 5s, .deadline = route.deadline, .maxReplySize = 102400 + 4096, .isComplete = isComplete};
    const bool viaProxy = route.proxy && !url.secure;
    const HttpTarget direct{url.host, url.port, url.secure ? std::optional(route.tls) : std::nullopt};
    const auto reply = HTTPDialogue(viaProxy ? *route.proxy : direct,
                                    ocsp_sendreq_new(url, route.prefersGet, viaProxy, query), limits);
    if (!reply)
        return cmt_fail("Error querying OCSP responder");
    if (reply->status != OK)
        return cmt_fail("OCSP error Code=%d", reply->status);
    return reply->body;
}
