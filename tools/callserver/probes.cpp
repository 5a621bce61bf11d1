/*
 * Translates between the words of commands and the non-standard messages for pings and
 * traceroutes. Requests are built from an address and, for a ping, a count; responses become one
 * line of text.
 */
#include "tools/callserver/probes.h"

#include "core/net/ipv6Address.h"
#include "platform/octets/octetReader.h"
#include "platform/octets/octetWriter.h"

namespace {

// Accepts IPv4 only, and stores the address as four octets.
nsd::IpAddress addressOf(const std::string& word) {
    if (const auto address = parseIPv4(word))
        return OctetWriter().u32(*address).take();
    throw BadCommand("not an address");
}

std::string textOfAddress(const nsd::IpAddress& address) {
    const auto* octets = std::get_if<nsd::OctetString>(&address);
    return octets ? ipv4Text(OctetReader(*octets).u32()) : "?";
}

// A null pointer stands for a response without a result, which is reported as a failure.
std::string textOfResponse(const nsd::PingReqResult* ping) {
    if (!ping)
        return "ping failed";
    return "ping " + textOfAddress(ping->pingAddress) + ": " + std::to_string(ping->numberPingsReturned) + " of " +
           std::to_string(ping->numberPingsSent);
}

std::string textOfResponse(const nsd::TracerouteReqResult* hop) {
    if (!hop)
        return "trace failed";
    const std::string number = "hop " + std::to_string(hop->hopnumber) + " ";
    if (const auto* last = std::get_if<nsd::FinalHop>(&hop->nodeResult))
        return "last " + number + textOfAddress(*last);
    const auto* onTheWay = std::get_if<nsd::IntermediateHop>(&hop->nodeResult);
    return number + (onTheWay ? textOfAddress(*onTheWay) : "?");
}

}  // namespace

nsd::RemotePingRequest pingRequest(Words& words) {
    // The words are read inside braces, which guarantees evaluation from left to right: first the
    // address, then the count.
    return {addressOf(words.word()), static_cast<uint16_t>(words.number()), 1};
}

nsd::RemoteTracerouteRequest traceRequest(Words& words) {
    return {addressOf(words.word())};
}

// Works in two steps: the outer get_if finds the kind of response, and the inner one yields null
// if that response holds something other than a result.
std::optional<std::string> probeResponseText(const nsd::NonStandardDataMessage& message) {
    if (const auto* ping = std::get_if<nsd::RemotePingResponse>(&message))
        return textOfResponse(std::get_if<nsd::PingReqResult>(ping));
    if (const auto* trace = std::get_if<nsd::RemoteTracerouteResponse>(&message))
        return textOfResponse(std::get_if<nsd::TracerouteReqResult>(trace));
    return std::nullopt;
}
