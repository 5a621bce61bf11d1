/*
 * Turns a SCEP operation into an HTTP GET and runs it against the server or its proxy.
 * queryScepServer hands its arguments to digestURL, which checks the URL, picks the host to
 * connect to and builds the request text; HTTPDialogue then does the exchange. Failures travel
 * back as std::nullopt, so a bad URL or port ends the work before HTTPDialogue is called.
 */
#include "manager/digcert/scep/scepTransport.h"

#include <charconv>

#include "core/net/url.h"
#include "manager/digcert/certLog.h"
#include "platform/octets/hexDigits.h"

namespace {

constexpr std::string_view SCHEME = "http://";

std::string urlEncode(std::string_view text) {
    constexpr std::string_view RESERVED = "$&+-,/:;=?@\"<>#%{}|\\^~[]`";
    std::string encoded;
    for (const char character : text) {
        // The percent sign is reserved too, so text that already looks escaped is escaped again,
        // and decoding it once restores the original. A bare '&' would end the message parameter
        // early.
        const bool isPlain = fitsRequestLine({&character, 1}) && RESERVED.find(character) == std::string_view::npos;
        encoded += isPlain ? std::string(1, character) : percentEscape(character);
    }
    return encoded;
}

// "host", "host:port" or "[address]:port".
std::optional<HttpTarget> dc_get_host_and_port(const std::string& server) {
    constexpr int DEFAULT_PORT = 80;
    const bool isBracketed = server.starts_with('[');
    const size_t end = server.find(isBracketed ? ']' : ':');
    if (isBracketed && end == std::string::npos)
        return cmt_fail("Illegal server name (%s).", urlWithoutCredentials(server).c_str());
    int port = DEFAULT_PORT;
    // Searching from the closing bracket skips the colons of an IPv6 address: in "[::1]:8080" it
    // finds the one at 5. from_chars leaves the port unchanged on failure, so it is set to 0
    // first; "host:" or an overflowing number then fails the range check instead of falling back
    // to 80.
    if (const size_t colon = server.find(':', end); colon != std::string::npos)
        std::from_chars(&server[colon + 1], server.data() + server.size(), port = 0);
    if (port < 1 || port > UINT16_MAX)
        return cmt_fail("Port number %d out of range", port);
    return HttpTarget{isBracketed ? server.substr(1, end - 1) : server.substr(0, end), static_cast<uint16_t>(port)};
}

}  // namespace

std::optional<DCHttpTarget> digestURL(const ScepServer& server, std::string_view operation, std::string_view message) {
    if (!server.url.starts_with(SCHEME) || !fitsRequestLine(server.url))
        return cmt_fail("illegal URL %s", urlWithoutCredentials(server.url).c_str());
    const std::string rest = server.url.substr(SCHEME.size());
    const size_t slash = rest.find('/');
    const auto target = dc_get_host_and_port(server.proxy.empty() ? rest.substr(0, slash) : server.proxy);
    if (!target)
        return std::nullopt;
    const std::string path = !server.proxy.empty() ? server.url : slash == std::string::npos ? "/" : rest.substr(slash);
    const std::string query = "?operation=" + std::string(operation) + "&message=" + urlEncode(message);
    return DCHttpTarget{*target, requestHead("GET " + path + query, server.url) + "\r\n"};
}

std::optional<HttpReply> queryScepServer(const ScepServer& server, std::string_view operation,
                                         std::string_view message) {
    constexpr int OK = 200;
    const HttpLimits limits{.idleTimeout = 60s, .deadline = 180s, .maxReplySize = 1 << 20};
    const auto prepared = digestURL(server, operation, message);
    const auto reply = prepared ? HTTPDialogue(prepared->target, prepared->request, limits) : std::nullopt;
    if (reply && reply->status != OK)
        return cmt_fail("HTTP ERROR: %d", reply->status);
    return reply;
}
