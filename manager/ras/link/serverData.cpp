/*
 * Sorts the non-standard elements of an H.225 message into stimulus frames and at most one
 * request, and then acts on both. readServerData() parses and decrypts without executing anything.
 * processInfoMsg() calls it, queues the frames for "tPParse", logs a refusal and executes the
 * request last. What a request does is decided by the execute() overloads, which are chosen at
 * compile time.
 */
#include "manager/ras/link/serverData.h"

#include "core/log/rateLimitedLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/parser.h"
#include "core/net/ipv6Address.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/data/setting.h"
#include "manager/qos/diagnostics/remoteProbes.h"
#include "manager/ras/link/remoteDiagnostics.h"
#include "manager/ras/nsdMessage.h"
#include "manager/ras/rasComm.h"
#include "manager/ras/transport/transportAddress.h"
#include "manager/ras/uplink/ccmsUplink.h"
#include "platform/h323/identifiers.h"
#include "platform/octets/octetReader.h"

namespace {

// How long to wait for room in the queue of "tPParse". During that time, TCP flow control stops the server, so that no
// lamp or call is lost.
constexpr auto PARSER_QUEUE_TIMEOUT = 5s;

// Returns std::nullopt both for an element that is no NsdMessage and for one that cannot be
// decoded.
std::optional<nsd::NonStandardDataMessage> decoded(const h225::NonStandardParameter& element) {
    const std::optional<NsdMessage> message = NsdMessage::fromNonStandard(element);
    return message ? message->decode() : std::nullopt;
}

// Takes the message by value because decryptWithIV() replaces the octets in place. Without a key,
// without an initialisation vector or after a failed decryption, the result is std::nullopt, and
// readMessage() skips the element without setting a refusal.
std::optional<asn1::OctetString> decrypted(nsd::EncryptedMessage message, const AESEncrypter* encrypter) {
    if (!encrypter || !message.initVect || !encrypter->decryptWithIV(message.encryptedData, *message.initVect))
        return std::nullopt;
    return std::move(message.encryptedData);
}

template <class... Kinds>
bool isOneOf(const auto& choice) {
    return (std::holds_alternative<Kinds>(choice) || ...);
}

// A PrivateControl yields a frame. A PrivateNSDM is unwrapped exactly once, and only a
// LoginInfoUpdate is taken from inside it. The requests in the last branch are accepted
// unencrypted. Other kinds leave `data` unchanged, so the loop in readServerData() goes on.
void readMessage(nsd::NonStandardDataMessage message, const AESEncrypter* encrypter, ServerData& data) {
    if (const auto* control = std::get_if<nsd::PrivateControl>(&message)) {
        if (auto frame = decrypted(*control, encrypter))
            data.frames.push_back(std::move(*frame));
    } else if (const auto* wrapped = std::get_if<nsd::PrivateNSDM>(&message)) {
        const auto octets = decrypted(*wrapped, encrypter);
        // The decrypted octets get the identifier of an NSD, so that they pass through the same
        // decoder as an unencrypted element.
        auto inner = octets ? decoded({identifiers::signallingNonStandardData, *octets}) : std::nullopt;
        if (inner && isOneOf<nsd::LoginInfoUpdate>(*inner))
            data.request = std::move(inner);
    } else if (isOneOf<nsd::LoginInfoUpdate, nsd::RemotePingRequest, nsd::RemoteTracerouteRequest,
                       nsd::RemoteTracerouteCancelRequest, nsd::MaintAdmin>(message)) {
        data.request = std::move(message);
    }
}

// Only an octet string of exactly four octets gives an address. One of 16 octets, or an
// alternative such as currentGatekeeper, gives an empty string, which the callers treat as "no
// target".
std::string givenAddress(const nsd::IpAddress& address) {
    const auto* octets = std::get_if<asn1::OctetString>(&address);
    return octets && octets->size() == sizeof(uint32_t) ? ipv4Text(OctetReader(*octets).u32()) : "";
}

void execute(const nsd::RemotePingRequest& request) {
    std::string target = givenAddress(request.pingAddress);
    uint32_t dhcpServer = 0;
    // The server names its target symbolically here, so the address comes from the phone's own
    // lease. If there is none, the target stays empty and no ping starts.
    if (request.pingAddress == nsd::IpAddress::currentDHCPServer && dhcpGetLeaseAddress(dhcpServer) == 0)
        target = ipv4Text(dhcpServer);
    if (!target.empty())
        startRemotePing(target, request);
}

std::string targetOfTraceroute(const nsd::IpAddress& address) {
    if (address == nsd::IpAddress::currentGatekeeper)
        return plainText(CRASComm::getInstance()->connectionParameters().server);
    return givenAddress(address);
}

void execute(const nsd::RemoteTracerouteRequest& request) {
    if (const std::string target = targetOfTraceroute(request.tracerouteAddress); !target.empty())
        startRemoteTraceroute(target);
}

// The address only decides whether the request counts. It is not passed on to tracerouteCancel().
void execute(const nsd::RemoteTracerouteCancelRequest& request) {
    if (!targetOfTraceroute(request.tracerouteAddress).empty())
        tracerouteCancel();
}

void execute(const nsd::MaintAdmin& request) {
    if (const auto* level = std::get_if<uint16_t>(&request))
        setSetting<eDATA_LOGLOCAL>(*level);
}

void execute(const nsd::LoginInfoUpdate& update) {
    // primaryFlags is recognised by its alternative, the other two by their C++ type.
    const bool programsThePhone = isOneOf<std::vector<nsd::ButtonRecord>, nsd::GenericOptions>(update) ||
                                  asn1::alternativeOf(update) == nsd::LoginInfoUpdate::primaryFlags;
    if (programsThePhone)
        ccms_send_program_status(ProgramStatus::done);
    CRASComm::getInstance()->applyLoginInfoUpdate(update);
}

}  // namespace

ServerData readServerData(const h225::H323_UU_PDU& pdu, const ICryptoSession* session) {
    ServerData data;
    if (!pdu.nonStandardControl)
        return data;
    // Keeps the encrypter alive during the loop, because readMessage() only gets a raw pointer.
    const std::shared_ptr<const AESEncrypter> encrypter = session ? session->encrypter() : nullptr;
    for (const h225::NonStandardParameter& element : *pdu.nonStandardControl) {
        const auto* identifier = std::get_if<asn1::ObjectIdentifier>(&element.nonStandardIdentifier);
        if (identifier && *identifier == identifiers::stimulusData) {
            if (encrypter)
                data.refusal = "stimuli in the clear";
            else
                data.frames.push_back(element.data);
        } else if (const std::optional<NsdMessage> encoded = NsdMessage::fromNonStandard(element)) {
            // An element that is not recognised as an NsdMessage is skipped, but one that is
            // recognised and cannot be decoded ends the parsing.
            if (std::optional<nsd::NonStandardDataMessage> message = encoded->decode())
                readMessage(std::move(*message), encrypter.get(), data);
            else
                data.refusal = "invalid nsd msg";
        }
        // Frames found before this point are kept. Without keys, the sequence stimuli,
        // LoginInfoUpdate, stimuli gives one frame and one request, and the last element is not
        // read.
        if (data.request || data.refusal)
            break;
    }
    return data;
}

void processInfoMsg(const h225::H323_UU_PDU& pdu, const ICryptoSession* session) {
    ServerData data = readServerData(pdu, session);
    // The deadline applies to each frame, so three frames can block the caller for up to 15
    // seconds. Frames that precede a refused element are still delivered.
    for (std::vector<uint8_t>& frame : data.frames)
        sendToTask(TASK_PPARSE, FRAME_FROM_SERVER, std::move(frame), {.deadline = PARSER_QUEUE_TIMEOUT});
    if (data.refusal) {
        static RateLimitedLog log;
        log.warn("processInfoMsg: %s", data.refusal);
    }
    // An alternative without an execute() overload compiles to nothing. A new kind of request
    // needs both an overload and an entry in readMessage(), which otherwise drops it.
    const auto executeIfKnown = [](const auto& request) {
        if constexpr (requires { execute(request); })
            execute(request);
    };
    if (data.request)
        std::visit(executeIfKnown, *data.request);
}
