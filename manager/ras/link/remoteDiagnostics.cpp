#include "manager/ras/link/remoteDiagnostics.h"

#include "core/log/eventLog.h"
#include "core/net/ipv6Address.h"
#include "manager/qos/diagnostics/remoteProbes.h"
#include "manager/ras/link/signallingLink.h"
#include "manager/ras/nsdMessage.h"
#include "platform/octets/octetWriter.h"

namespace {

void reply(const nsd::NonStandardDataMessage& response) {
    if (const auto encoded = NsdMessage::encode(response))
        H225Q931CallControl::sendInfoMsg(*encoded, H225Q931CallControl::Payload::encodedNsd);
    else
        logWarning("The answer to a ping or a trace cannot be encoded");
}

nsd::OctetString octetsOfAddress(uint32_t address) {
    return OctetWriter().u32(address).take();
}

uint8_t inTensOfMilliseconds(std::chrono::microseconds time) {
    return std::clamp<int64_t>(time / 10ms, 1, UINT8_MAX);
}

nsd::RemotePingResponse responseOf(const std::string& target, const PingSummary& summary) {
    if (summary.returned == 0)
        return nsd::RemotePingResponse::pingReqFail;
    return nsd::PingReqResult{octetsOfAddress(parseIPv4(target).value_or(0)), static_cast<uint16_t>(summary.sent),
                              static_cast<uint16_t>(summary.returned),        inTensOfMilliseconds(summary.lowest),
                              inTensOfMilliseconds(summary.highest),          inTensOfMilliseconds(summary.average)};
}

void replyHop(const TracedHop& hop) {
    const nsd::OctetString address = octetsOfAddress(hop.address);
    const nsd::NodeResult node = hop.isFinal ? nsd::NodeResult(nsd::FinalHop(address)) : nsd::IntermediateHop(address);
    reply(nsd::RemoteTracerouteResponse(
        nsd::TracerouteReqResult{static_cast<uint8_t>(hop.number), node, hop.times[0], hop.times[1], hop.times[2]}));
}

}  // namespace

void startRemotePing(const std::string& target, const nsd::RemotePingRequest& request) {
    if (!ping_build_response(target, request.numberPingsToSend, std::chrono::seconds(request.pingRate),
                             [=](const PingSummary& summary) { reply(responseOf(target, summary)); }))
        reply(responseOf(target, {}));
}

void startRemoteTraceroute(const std::string& target) {
    tracerouteRun(target, replyHop,
                  [] { reply(nsd::RemoteTracerouteResponse(nsd::RemoteTracerouteResponse::tracerouteReqFail)); });
}
