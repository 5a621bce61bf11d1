#include "manager/vpn/ike/message/isakmpReader.h"

#include "manager/vpn/ike/message/isakmpPayloadType.h"
#include "manager/vpn/ike/message/notifyType.h"

namespace {

constexpr size_t MAX_PAYLOADS = 24;

Octets owned(OctetView octets) {
    return {octets.begin(), octets.end()};
}

enum class EmptyValues { refused, allowed };

std::optional<DataAttributes> readAttributes(OctetReader in, EmptyValues emptyValues) {
    constexpr uint16_t BASIC_FORMAT = 0x8000;
    DataAttributes attributes;
    while (!in.atEnd()) {
        const uint16_t type = in.u16();
        const bool isBasic = type & BASIC_FORMAT;
        const size_t length = isBasic ? 2 : in.u16();
        if (length == 0 && emptyValues == EmptyValues::refused)
            return std::nullopt;
        attributes.push_back({static_cast<uint16_t>(type & ~BASIC_FORMAT), isBasic, owned(in.take(length))});
    }
    return in.failed() ? std::nullopt : std::optional(std::move(attributes));
}

// Returns the body of the next payload, proposal or transform. All of them have a generic header: the type of the next
// one and the length.
OctetReader nextPart(OctetReader& in) {
    constexpr size_t GENERIC_HEADER = 4;
    in.skip(2);
    const size_t length = in.u16();
    return length < GENERIC_HEADER ? in.part(SIZE_MAX) : in.part(length - GENERIC_HEADER);
}

std::optional<Transform> readTransform(OctetReader in) {
    Transform transform{.number = in.u8(), .id = in.u8()};
    in.skip(2);
    auto attributes = readAttributes(in, EmptyValues::refused);
    if (in.failed() || !attributes)
        return std::nullopt;
    transform.attributes = std::move(*attributes);
    return transform;
}

std::optional<Proposal> readProposal(OctetReader in) {
    Proposal proposal{.number = in.u8(), .protocol = in.u8()};
    const size_t spiOctets = in.u8();
    const unsigned transforms = in.u8();
    proposal.spi = owned(in.take(spiOctets));
    while (!in.atEnd()) {
        auto transform = readTransform(nextPart(in));
        if (!transform)
            return std::nullopt;
        proposal.transforms.push_back(std::move(*transform));
    }
    return in.failed() || transforms == 0 || proposal.transforms.empty() ? std::nullopt : std::optional(proposal);
}

std::optional<Payload> readSa(OctetReader& in) {
    SaPayload sa{.doi = in.u32(), .situation = in.u32()};
    while (!in.atEnd()) {
        auto proposal = readProposal(nextPart(in));
        if (!proposal)
            return std::nullopt;
        sa.proposals.push_back(std::move(*proposal));
    }
    return sa;
}

std::optional<Payload> readDelete(OctetReader& in) {
    DeletePayload deleted{.doi = in.u32(), .protocol = in.u8()};
    const size_t spiOctets = in.u8();
    const size_t count = in.u16();
    if (in.remaining() != spiOctets * count || (count > 0 && spiOctets == 0))
        return std::nullopt;
    while (!in.atEnd())
        deleted.spis.push_back(owned(in.take(spiOctets)));
    return deleted;
}

std::optional<Payload> readConfiguration(OctetReader& in) {
    ConfigurationPayload configuration{.kind = in.u8()};
    in.skip(1);
    configuration.identifier = in.u16();
    auto attributes = readAttributes(OctetReader(in.rest()), EmptyValues::allowed);
    if (!attributes)
        return std::nullopt;
    configuration.attributes = std::move(*attributes);
    return configuration;
}

std::optional<Payload> readContent(uint8_t number, OctetReader& in) {
    switch (number) {
        case SA_PAYLOAD:
            return readSa(in);
        case KEY_PAYLOAD:
            return KeyPayload{owned(in.rest())};
        case ID_PAYLOAD:
            return IdPayload{.type = in.u8(), .protocol = in.u8(), .port = in.u16(), .data = owned(in.rest())};
        case CERTIFICATE_PAYLOAD:
            return CertificatePayload{.encoding = in.u8(), .data = owned(in.rest())};
        case CERTIFICATE_REQUEST_PAYLOAD:
            return CertificateRequestPayload{.encoding = in.u8(), .authority = owned(in.rest())};
        case HASH_PAYLOAD:
            return HashPayload{owned(in.rest())};
        case SIGNATURE_PAYLOAD:
            return SignaturePayload{owned(in.rest())};
        case NONCE_PAYLOAD:
            return NoncePayload{owned(in.rest())};
        case NOTIFY_PAYLOAD: {
            NotifyPayload notify{.doi = in.u32(), .protocol = in.u8()};
            const size_t spiOctets = in.u8();
            notify.type = in.u16();
            notify.spi = owned(in.take(spiOctets));
            notify.data = owned(in.rest());
            return notify;
        }
        case DELETE_PAYLOAD:
            return readDelete(in);
        case VENDOR_ID_PAYLOAD:
            return VendorIdPayload{owned(in.rest())};
        case CONFIGURATION_PAYLOAD:
            return readConfiguration(in);
        case NAT_DISCOVERY_PAYLOAD:
        case NAT_DISCOVERY_DRAFT_PAYLOAD:
            return NatDiscoveryPayload{owned(in.rest()), number == NAT_DISCOVERY_DRAFT_PAYLOAD};
        case NAT_ADDRESS_PAYLOAD:
        case NAT_ADDRESS_DRAFT_PAYLOAD:
            return NatAddressPayload{number == NAT_ADDRESS_DRAFT_PAYLOAD, owned(in.rest())};
        default:
            return std::nullopt;
    }
}

}  // namespace

std::optional<DataAttributes> readAttributes(OctetView octets) {
    return readAttributes(OctetReader(octets), EmptyValues::refused);
}

uint32_t messageLength(OctetView header) {
    return static_cast<uint32_t>(OctetReader(header.subspan(24)).u32());
}

std::optional<IsakmpEnvelope> readEnvelope(OctetView message) {
    if (message.size() < ISAKMP_HEADER_OCTETS)
        return std::nullopt;
    OctetReader in(message);
    IsakmpEnvelope envelope{.header = {.initiatorCookie = in.array<8>(), .responderCookie = in.array<8>()}};
    envelope.firstPayload = in.u8();
    envelope.header.version = in.u8();
    envelope.header.exchange = static_cast<ExchangeType>(in.u8());
    envelope.header.encrypted = in.u8() & 1;
    envelope.header.messageId = in.u32();
    const size_t length = in.u32();
    if (length <= ISAKMP_HEADER_OCTETS || length > message.size() || envelope.header.initiatorCookie == NO_COOKIE)
        return std::nullopt;
    envelope.body = message.subspan(ISAKMP_HEADER_OCTETS, length - ISAKMP_HEADER_OCTETS);
    return envelope;
}

ReadBody readBody(uint8_t firstPayload, OctetView octets) {
    IsakmpBody body;
    OctetReader in(octets);
    size_t endOfFirst = 0;
    for (uint8_t number = firstPayload; number != 0;) {
        if (body.payloads.size() == MAX_PAYLOADS)
            return {.error = UNSUPPORTED_EXCHANGE_TYPE};
        const uint8_t next = in.peek();
        OctetReader inside = nextPart(in);
        const OctetView content =
            octets.subspan(octets.size() - in.remaining() - inside.remaining(), inside.remaining());
        auto payload = readContent(number, inside);
        if (!payload || inside.failed() || in.failed())
            return {.error = INVALID_PAYLOAD_TYPE};
        if (body.payloads.empty())
            endOfFirst = octets.size() - in.remaining();
        if (number == SA_PAYLOAD && body.firstSa.empty())
            body.firstSa = owned(content);
        body.payloads.push_back(std::move(*payload));
        number = next;
    }
    body.afterFirst = owned(octets.subspan(endOfFirst, octets.size() - in.remaining() - endOfFirst));
    return {.body = std::move(body)};
}
