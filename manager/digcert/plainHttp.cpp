/*
 * Carries out one HTTP exchange over a new TCP or TLS connection. HTTPDialogue() connects, sends
 * the whole request and then collects the reply, which retrievePayload() parses again from the
 * start after each received part. Every step after the host lookup asks nextDeadline() for its own
 * deadline, so both the idle timeout and the total time limit it.
 */
#include "manager/digcert/plainHttp.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cstring>

#include "core/net/hostLookup.h"
#include "core/net/url.h"
#include "manager/digcert/certLog.h"
#include "platform/network/tcpStream.h"
#include "platform/network/tlsStream.h"

namespace {

// With an idle timeout of 30 s and 10 s left in total, a step gets 10 s. Call this anew for each
// step, so that the idle time starts again.
Deadline nextDeadline(const HttpLimits& limits) {
    return earlier(limits.deadline, limits.idleTimeout);
}

std::optional<std::unique_ptr<Stream>> connectTo(const HttpTarget& target, const HttpLimits& limits) {
    std::string text;
    const auto address =
        DNS_IssueRequest(target.host, text, limits.deadline) ? SocketAddress::of(text, target.port) : std::nullopt;
    if (!address)
        return cmt_fail("Unknown host %s", urlWithoutCredentials(target.host).c_str());
    Descriptor socket = connectTcp(*address, nextDeadline(limits));
    if (!socket)
        return cmt_fail("Unable to connect to peer:%s", std::strerror(errno));
    if (!target.tls)
        return std::make_unique<TcpStream>(std::move(socket));
    auto stream = std::make_unique<TlsStream>(std::move(socket), TlsRole::client, *target.tls);
    if (stream->handshake(nextDeadline(limits)) != StreamStatus::done)
        return cmt_fail("No TLS with %s: %s", target.host.c_str(), stream->failureText().c_str());
    return stream;
}

std::optional<HttpReply> receiveReply(Stream& stream, const HttpLimits& limits) {
    std::string received;
    std::optional<HttpReply> reply;
    // Without `isComplete`, the loop runs until the stream reports something other than `done` or
    // the reply exceeds its maximum size.
    while (!(reply && limits.isComplete && limits.isComplete(*reply))) {
        std::array<uint8_t, 4096> buffer;
        const auto [status, count] = stream.receiveSome(buffer, nextDeadline(limits));
        if (status == StreamStatus::timedOut && received.empty())
            return cmt_fail("Timeout receiving data");
        // A timeout after some data counts as the end of the reply, so whatever has been parsed by
        // then is returned.
        if (status != StreamStatus::done)
            break;
        received.append(buffer.begin(), buffer.begin() + count);
        if (received.size() > limits.maxReplySize)
            return cmt_fail("The HTTP reply is too long");
        reply = retrievePayload(received);
    }
    return reply ? reply : cmt_fail("Unable to read HTTP reply code");
}

}  // namespace

std::string requestHead(const std::string& methodAndPath, std::string_view url) {
    if (const size_t scheme = url.find("://"); scheme != std::string_view::npos)
        url.remove_prefix(scheme + 3);
    // The path is cut off first, so that an '@' in it is not taken for the end of the user's name:
    // user@host:8080/a@b gives host:8080. Without an '@', rfind() returns npos, and npos + 1 is 0.
    url = url.substr(0, url.find_first_of("/?#"));
    url.remove_prefix(url.rfind('@') + 1);  // the user's name
    return methodAndPath + " HTTP/1.0\r\nHost: " + std::string(url) + "\r\n";
}

std::optional<HttpReply> HTTPDialogue(const HttpTarget& target, std::string_view request, const HttpLimits& limits) {
    const auto stream = connectTo(target, limits);
    if (!stream)
        return std::nullopt;
    const OctetView octets(reinterpret_cast<const uint8_t*>(request.data()), request.size());
    if ((*stream)->sendAll(octets, nextDeadline(limits)) != StreamStatus::done)
        return cmt_fail("send_msg failed");
    return receiveReply(**stream, limits);
}

std::optional<HttpReply> retrievePayload(std::string_view reply) {
    // npos is the largest size_t, so min() prefers a separator that exists. In "HTTP/1.0 200
    // OK\r\nA: b\r\n\r\nxy", emptyLine is 22, the newline after the last field; the next newline
    // is at 24, so the body starts at 25.
    const size_t emptyLine = std::min(reply.find("\n\n"), reply.find("\n\r\n"));
    if (emptyLine == std::string_view::npos)
        return std::nullopt;
    HttpReply parts{.head = std::string(reply.substr(0, emptyLine)),
                    .body = std::string(reply.substr(reply.find('\n', emptyLine + 1) + 1))};
    // The status stays 0 if no number follows the first space.
    const std::string_view code = std::string_view(parts.head).substr(parts.head.find(' ') + 1);
    std::from_chars(code.begin(), code.end(), parts.status);
    return parts;
}

bool fitsRequestLine(std::string_view text) {
    return std::ranges::all_of(text, [](char character) { return character > ' ' && character <= '~'; });
}
