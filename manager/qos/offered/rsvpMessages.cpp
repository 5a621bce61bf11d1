/*
 * Translates between RSVP messages and an RsvpRecord. composeRsvp writes the objects listed for a
 * message type, each with a header and a body from bodyOf. ParsePacket checks an IP datagram and
 * returns its type, session and remaining objects, which ParseObjects then reads into a record.
 * Path objects also prepare the record for the answer: the sender becomes the filter, and its
 * traffic becomes the flow to request.
 */
#include "manager/qos/offered/rsvpMessages.h"

#include <netinet/in.h>

#include <bit>
#include <map>

#include "manager/audio/audio/audioFormats.h"
#include "platform/octets/internetChecksum.h"
#include "platform/octets/octetWriter.h"

namespace {

enum ObjectClass : uint8_t {
    SESSION = 1,
    RSVP_HOP = 3,
    TIME_VALUES = 5,
    ERROR_SPEC = 6,
    STYLE = 8,
    FLOWSPEC = 9,
    FILTER_SPEC = 10,
    SENDER_TEMPLATE = 11,
    SENDER_TSPEC = 12,
    ADSPEC = 13,
    RESV_CONFIRM = 15,
};
enum Service : uint8_t { GENERAL = 1, GUARANTEED = 2, CONTROLLED_LOAD = 5 };
enum Parameter : uint8_t { HOPS = 4, BANDWIDTH = 6, LATENCY = 8, MTU = 10, TOKEN_BUCKET = 127, RATE_AND_SLACK = 130 };

constexpr uint8_t VERSION_1 = 0x10, SEND_TTL = 64, IPV4_C_TYPE = 1, INTSERV_C_TYPE = 2, BREAK_BIT = 0x80;
constexpr uint8_t TRAFFIC_CONTROL_ERROR = 21, BAD_ADSPEC = 5;
constexpr size_t WORD = 4, COMMON_HEADER = 8, MIN_IP_HEADER_LENGTH = 20, CHECKSUM_OFFSET = 2, LENGTH_OFFSET = 6;

// composeRsvp writes the objects in this order. SESSION has to be first, as ParsePacket rejects
// other messages. A type that is not listed cannot be composed: the lookup with at() would throw.
const std::map<RsvpType, std::vector<ObjectClass>> OBJECTS{
    {RsvpType::Path, {SESSION, RSVP_HOP, TIME_VALUES, SENDER_TEMPLATE, SENDER_TSPEC, ADSPEC}},
    {RsvpType::Resv, {SESSION, RSVP_HOP, TIME_VALUES, RESV_CONFIRM, STYLE, FLOWSPEC, FILTER_SPEC}},
    {RsvpType::PathErr, {SESSION, RSVP_HOP, ERROR_SPEC, SENDER_TEMPLATE, SENDER_TSPEC}},
    {RsvpType::PathTear, {SESSION, RSVP_HOP, SENDER_TEMPLATE, SENDER_TSPEC}},
    {RsvpType::ResvTear, {SESSION, RSVP_HOP, STYLE, FLOWSPEC, FILTER_SPEC}},
    {RsvpType::ResvConf, {SESSION, ERROR_SPEC, RESV_CONFIRM, STYLE, FLOWSPEC, FILTER_SPEC}},
};

// --- Writing ---

uint32_t bitsOf(float value) {
    return std::bit_cast<uint32_t>(value);
}

// Body, service and parameter all have this format: a number, flags, the length in words, and the content.
OctetWriter part(uint8_t number, const OctetWriter& content, uint8_t flags = 0) {
    // The length leaves out this header of one word, and the content must be a multiple of four
    // bytes. A token bucket has five values, so its length is 5 and it takes six words in all.
    return OctetWriter().u8(number).u8(flags).u16(content.size() / WORD).append(content.view());
}

OctetWriter tokenBucket(const TrafficSpec& spec) {
    return part(TOKEN_BUCKET, OctetWriter()
                                  .u32(bitsOf(spec.rate))
                                  .u32(bitsOf(spec.bucket))
                                  .u32(bitsOf(spec.peakRate))
                                  .u32(spec.smallestPacket)
                                  .u32(spec.largestPacket));
}

OctetWriter flowSpec(const RsvpRecord& record) {
    OctetWriter parameters = tokenBucket(record.flow);
    if (record.guaranteed)
        parameters.append(
            part(RATE_AND_SLACK, OctetWriter().u32(bitsOf(record.guaranteedRate)).u32(record.slack)).view());
    // The headers are nested: the body contains a service, which contains the parameters. For
    // controlled load, the service has a length of 6 words and the body one of 7. The rate and
    // slack of a guaranteed service add three words, which gives 9 and 10.
    return part(0, part(record.guaranteed ? GUARANTEED : CONTROLLED_LOAD, parameters));
}

OctetWriter adSpec(const RsvpRecord& record) {
    OctetWriter general;
    // readAdSpec reads these parameters by position and not by number, so both must keep the same
    // order.
    for (const auto& [parameter, value] : {std::pair{HOPS, record.hops},
                                           {BANDWIDTH, bitsOf(record.bandwidth)},
                                           {LATENCY, record.latency},
                                           {MTU, record.mtu}})
        general.append(part(parameter, OctetWriter().u32(value)).view());
    OctetWriter services = part(GENERAL, general, record.isBroken ? BREAK_BIT : 0);
    // A service with no content of its own is only a header with a length of 0.
    if (record.guaranteed)
        services.append(part(GUARANTEED, {}).view());
    return part(0, services.append(part(CONTROLLED_LOAD, {}).view()));
}

OctetWriter bodyOf(ObjectClass object, RsvpType type, const RsvpRecord& record) {
    // Only ERROR_SPEC depends on the message type: a PathErr carries an error code and value, and
    // a ResvConf carries zeros.
    const bool isError = type == RsvpType::PathErr;
    OctetWriter body;
    switch (object) {
        case SESSION:
            return body.u32(record.session.address).u8(IPPROTO_UDP).u8(0).u16(record.session.port);
        case RSVP_HOP:
            return body.u32(record.ownAddress).u32(record.interfaceHandle);
        case TIME_VALUES:
            return body.u32(record.refreshMilliseconds);
        case ERROR_SPEC:
            return body.u32(record.ownAddress)
                .u8(0)
                .u8(isError ? TRAFFIC_CONTROL_ERROR : 0)
                .u16(isError ? BAD_ADSPEC : 0);
        case STYLE:
            return body.u32(record.style);
        case FLOWSPEC:
            return flowSpec(record);
        case FILTER_SPEC:
            return body.u32(record.filter.address).u32(record.filter.port);
        case SENDER_TEMPLATE:
            return body.u32(record.sender.address).u32(record.sender.port);
        case SENDER_TSPEC:
            return part(0, part(GENERAL, tokenBucket(record.traffic)));
        case ADSPEC:
            return adSpec(record);
        case RESV_CONFIRM:
            return body.u32(record.confirmTo);
    }
    return body;
}

// --- Reading ---

float readFloat(OctetReader& body) {
    return std::bit_cast<float>(body.u32());
}

RsvpEndpoint readEndpoint(OctetReader& body) {
    // Braces guarantee that the address is read before the port. The port is the low half of the
    // second word. This also fits SESSION, where the upper half contains the protocol and flags,
    // which are dropped here.
    return {body.u32(), static_cast<uint16_t>(body.u32())};
}

// Returns the number of the service in the header.
uint8_t readTokenBucket(OctetReader& body, TrafficSpec& spec) {
    // Skips the header of the body, looks at the first octet of the service's header, then skips
    // that header and the one of the token bucket. The five values follow.
    body.skip(WORD);
    const uint8_t service = body.peek();
    body.skip(2 * WORD);
    spec = {readFloat(body), readFloat(body), readFloat(body), body.u32(), body.u32()};
    return service;
}

void readFlowSpec(OctetReader& body, RsvpRecord& record) {
    record.guaranteed = readTokenBucket(body, record.flow) == GUARANTEED;
    record.controlledLoad = !record.guaranteed;
    if (!record.guaranteed)
        return;
    // Skips the header of the parameter with the rate and slack, which follows the token bucket
    // directly.
    body.skip(WORD);
    record.guaranteedRate = readFloat(body);
    record.slack = body.u32();
}

void readAdSpec(OctetReader& body, RsvpRecord& record) {
    const auto parameter = [&] { return body.skip(WORD), body.u32(); };
    body.skip(WORD);
    // This word is the header of the general service, with its flags in bits 16 to 23. The shift
    // moves them to the lowest octet, where BREAK_BIT applies.
    record.isBroken = body.u32() >> 16 & BREAK_BIT;
    record.hops = parameter();
    record.bandwidth = std::bit_cast<float>(parameter());
    record.latency = parameter();
    record.mtu = parameter();
    record.guaranteedRate = record.flow.rate;
    record.slack = 0;
    // Limits the requested packets to what the path can carry: with a largest packet of 1500 and
    // an MTU of 1400, the flow gets 1400. SENDER_TSPEC must come before ADSPEC, because reading it
    // replaces the whole flow.
    record.flow.largestPacket = std::min(record.traffic.largestPacket, record.mtu);

    // Looks ahead with a copy. If no service follows, only the copy runs past the end, and
    // ParseObjects, which checks the body, still accepts the object.
    OctetReader next = body;
    const uint8_t service = next.u8();
    next.skip(1);
    const size_t words = next.u16();
    record.guaranteed = service == GUARANTEED && words > 0;
    // Anything after the general service counts as controlled load, unless a guaranteed service
    // fills all of it. If that service has 8 words, 32 remaining octets mean guaranteed only, and
    // 36 mean both.
    record.controlledLoad = !body.atEnd() && !(record.guaranteed && next.remaining() <= words * WORD);
}

void readObject(uint8_t object, OctetReader& body, RsvpRecord& record) {
    // Classes without a case, such as ERROR_SPEC, leave the record unchanged.
    switch (object) {
        case RSVP_HOP:
            record.previousHop = body.u32();
            record.interfaceHandle = body.u32();
            break;
        case TIME_VALUES:
            record.refreshMilliseconds = body.u32();
            break;
        case STYLE:
            record.style = body.u32();
            break;
        case FLOWSPEC:
            return readFlowSpec(body, record);
        case FILTER_SPEC:
            record.filter = readEndpoint(body);
            break;
        case SENDER_TEMPLATE:
            // The filter is set too, so that a Resv composed from this record names the sender
            // whose Path was received.
            record.filter = record.sender = readEndpoint(body);
            break;
        case SENDER_TSPEC:
            readTokenBucket(body, record.traffic);
            record.flow = record.traffic;
            break;
        case ADSPEC:
            return readAdSpec(body, record);
        case RESV_CONFIRM:
            record.confirmTo = body.u32();
            record.confirmationRequested = true;
            break;
    }
}

}  // namespace

// Returns the traffic to reserve for an audio format, or a default TrafficSpec if the format is
// unknown. Codecs other than G729 and G726 use the rates for 64 kbit/s.
TrafficSpec trafficOfFormat(uint32_t audioFormat) {
    constexpr uint32_t HEADERS = 68;
    struct Rates {
        float mean, peak;
    };
    // For packets of 10 to 60 ms.
    constexpr Rates OF_64_KBITS[] = {{11900, 17139}, {10551, 15827}, {10178, 15267},
                                     {9700, 14550},  {9360, 14040},  {9134, 13701}};
    constexpr Rates OF_G729[] = {{7800, 11700}, {4400, 6600}, {3234, 4851}, {2700, 4050}, {2360, 3540}, {2134, 3201}};
    constexpr Rates OF_G726[] = {{8000, 12000}, {6000, 9000}, {5333, 8000}, {5000, 7500}, {4800, 7200}, {4666, 7000}};
    const auto format = findAudioFormat(audioFormat);
    if (!format)
        return {};
    const auto& ofCodec = format->codec == CodecFormat::g729   ? OF_G729
                          : format->codec == CodecFormat::g726 ? OF_G726
                                                               : OF_64_KBITS;
    // The tables have one entry for each packet time in steps of a frame, so the packet time must
    // be one to six whole frames.
    const Rates rates = ofCodec[format->packetTimeMs / FRAME_MILLISECONDS - 1];
    const uint32_t packet = format->bytesPerPacket() + HEADERS;
    // The bucket holds two packets. A payload of 160 octets gives a packet of 228, a bucket of 456
    // and a smallest packet of 227.
    return {rates.mean, 2.0f * packet, rates.peak, packet - 1, packet};
}

std::vector<uint8_t> composeRsvp(RsvpType type, const RsvpRecord& record) {
    OctetWriter message;
    // The checksum and the length start as 0, because the length is only known once all objects
    // have been written.
    message.u8(VERSION_1).u8(static_cast<uint8_t>(type)).u16(0).u8(SEND_TTL).u8(0).u16(0);
    for (const ObjectClass object : OBJECTS.at(type)) {
        const OctetWriter body = bodyOf(object, type, record);
        const bool isIntServ = object == FLOWSPEC || object == SENDER_TSPEC || object == ADSPEC;
        // Unlike the lengths inside the bodies, this one is in octets and includes the header:
        // SESSION has a body of 8 and a length of 12.
        message.u16(WORD + body.size()).u8(object).u8(isIntServ ? INTSERV_C_TYPE : IPV4_C_TYPE).append(body.view());
    }
    // The length is filled in first because the checksum covers it, while the checksum field
    // itself must still be 0.
    const uint16_t checksum = internetChecksum(message.setNumber(LENGTH_OFFSET, message.size(), 2).view());
    // A checksum of 0 would mean that there is none.
    return message.setNumber(CHECKSUM_OFFSET, checksum ? checksum : UINT16_MAX, 2).take();
}

bool travelsToReceiver(RsvpType type) {
    return type == RsvpType::Path || type == RsvpType::PathTear || type == RsvpType::ResvConf;
}

std::optional<RsvpMessage> ParsePacket(OctetView ipDatagram) {
    OctetReader ip(ipDatagram);
    // The low four bits of the first octet are the header's length in words: 0x45 gives 20 octets,
    // and 0x46 gives 24, with one word of options. Octets after the total length are ignored.
    const size_t header = (ip.u16() >> 8 & 0x0F) * WORD, total = ip.u16();
    if (header < MIN_IP_HEADER_LENGTH || total < header || total > ipDatagram.size())
        return std::nullopt;
    const OctetView payload = ipDatagram.subspan(header, total - header);
    OctetReader common(payload);
    const auto type = static_cast<RsvpType>(common.u16());
    // Only the low half of the last word is the length; the conversion to 16 bits drops the TTL
    // and the reserved octet. 0x40000060 gives 96.
    const uint16_t checksum = common.u16(), length = common.u32();
    // The sum over an intact message, including its checksum, is 0. Messages without a checksum
    // are rejected.
    if (length < COMMON_HEADER || length > payload.size() || checksum == 0 ||
        internetChecksum(payload.first(length)) != 0)
        return std::nullopt;

    OctetReader objects = common.part(length - COMMON_HEADER);
    // The first object must have a length of 12, the class SESSION and the type for IPv4, together
    // 0x000C0101.
    const bool beginsWithSession = objects.u32() == (3 * WORD << 16 | SESSION << 8 | IPV4_C_TYPE);
    const RsvpEndpoint session = readEndpoint(objects);
    if (!beginsWithSession || objects.failed() || type < RsvpType::Path || type > RsvpType::ResvConf)
        return std::nullopt;
    return RsvpMessage{type, session, objects.rest()};
}

void ParseObjects(OctetView octets, RsvpRecord& record) {
    // A request for confirmation applies to one message only. Other fields keep their earlier
    // values if the message has no object for them.
    record.confirmationRequested = false;
    for (OctetReader objects(octets); !objects.atEnd();) {
        const size_t length = objects.u16();
        const uint8_t object = objects.u16() >> 8;
        // A length below 4 would make the subtraction below wrap around. Reading stops here, but
        // the objects before this one stay in effect.
        if (length < WORD || length % WORD != 0)
            return;
        OctetReader body = objects.part(length - WORD);
        // Reads into a copy, so an object that is too short does not leave the record half
        // changed.
        RsvpRecord changed = record;
        readObject(object, body, changed);
        if (body.failed())
            return;
        record = changed;
    }
}
