#include "manager/vpn/ike/message/isakmpWriter.h"

#include "manager/vpn/ike/message/isakmpPayloadType.h"
#include "platform/octets/octetWriter.h"

namespace {

void writeAttributes(OctetWriter& out, const DataAttributes& attributes) {
    constexpr uint16_t BASIC_FORMAT = 0x8000;
    for (const DataAttribute& attribute : attributes) {
        if (attribute.isBasic)
            out.u16(attribute.type | BASIC_FORMAT).u16(attribute.number());
        else
            out.u16(attribute.type).u16(attribute.value.size()).append(attribute.value);
    }
}

// Prepends the generic header of payloads, proposals and transforms.
void writePart(OctetWriter& out, uint8_t next, const OctetWriter& content) {
    constexpr size_t GENERIC_HEADER = 4;
    out.u8(next).u8(0).u16(content.size() + GENERIC_HEADER).append(content.view());
}

OctetWriter transformContent(const Transform& transform) {
    OctetWriter out;
    out.u8(transform.number).u8(transform.id).u16(0);
    writeAttributes(out, transform.attributes);
    return out;
}

OctetWriter proposalContent(const Proposal& proposal) {
    OctetWriter out;
    out.u8(proposal.number).u8(proposal.protocol).u8(proposal.spi.size()).u8(proposal.transforms.size());
    out.append(proposal.spi);
    for (const Transform& transform : proposal.transforms)
        writePart(out, &transform == &proposal.transforms.back() ? 0 : TRANSFORM_PAYLOAD, transformContent(transform));
    return out;
}

struct ContentWriter {
    OctetWriter& out;

    void operator()(const SaPayload& sa) const {
        out.u32(sa.doi).u32(sa.situation);
        for (const Proposal& proposal : sa.proposals)
            writePart(out, &proposal == &sa.proposals.back() ? 0 : PROPOSAL_PAYLOAD, proposalContent(proposal));
    }
    void operator()(const KeyPayload& key) const { out.append(key.publicValue); }
    void operator()(const IdPayload& id) const { out.u8(id.type).u8(id.protocol).u16(id.port).append(id.data); }
    void operator()(const CertificatePayload& certificate) const {
        out.u8(certificate.encoding).append(certificate.data);
    }
    void operator()(const CertificateRequestPayload& request) const {
        out.u8(request.encoding).append(request.authority);
    }
    void operator()(const HashPayload& hash) const { out.append(hash.hash); }
    void operator()(const SignaturePayload& signature) const { out.append(signature.signature); }
    void operator()(const NoncePayload& nonce) const { out.append(nonce.nonce); }
    void operator()(const NotifyPayload& notify) const {
        out.u32(notify.doi).u8(notify.protocol).u8(notify.spi.size()).u16(notify.type);
        out.append(notify.spi).append(notify.data);
    }
    void operator()(const DeletePayload& deleted) const {
        out.u32(deleted.doi).u8(deleted.protocol).u8(deleted.spis.empty() ? 0 : deleted.spis[0].size());
        out.u16(deleted.spis.size());
        for (const Octets& spi : deleted.spis)
            out.append(spi);
    }
    void operator()(const VendorIdPayload& vendor) const { out.append(vendor.id); }
    void operator()(const ConfigurationPayload& configuration) const {
        out.u8(configuration.kind).u8(0).u16(configuration.identifier);
        writeAttributes(out, configuration.attributes);
    }
    void operator()(const NatDiscoveryPayload& nat) const { out.append(nat.hash); }
    void operator()(const NatAddressPayload& nat) const { out.append(nat.content); }
};

OctetWriter contentOf(const Payload& payload) {
    OctetWriter out;
    std::visit(ContentWriter{out}, payload);
    return out;
}

}  // namespace

uint8_t payloadTypeOf(const Payload& payload) {
    if (const auto* nat = std::get_if<NatDiscoveryPayload>(&payload))
        return nat->asInDraft ? NAT_DISCOVERY_DRAFT_PAYLOAD : NAT_DISCOVERY_PAYLOAD;
    if (const auto* nat = std::get_if<NatAddressPayload>(&payload))
        return nat->asInDraft ? NAT_ADDRESS_DRAFT_PAYLOAD : NAT_ADDRESS_PAYLOAD;
    constexpr std::array IN_ORDER_OF_THE_VARIANT{
        SA_PAYLOAD,        KEY_PAYLOAD,          ID_PAYLOAD,    CERTIFICATE_PAYLOAD, CERTIFICATE_REQUEST_PAYLOAD,
        HASH_PAYLOAD,      SIGNATURE_PAYLOAD,    NONCE_PAYLOAD, NOTIFY_PAYLOAD,      DELETE_PAYLOAD,
        VENDOR_ID_PAYLOAD, CONFIGURATION_PAYLOAD};
    // The last two are handled above.
    static_assert(IN_ORDER_OF_THE_VARIANT.size() + 2 == std::variant_size_v<Payload>);
    return IN_ORDER_OF_THE_VARIANT.at(payload.index());
}

Octets contentOctets(const Payload& payload) {
    return contentOf(payload).take();
}

Octets bodyOctets(const Payloads& payloads) {
    OctetWriter out;
    for (size_t index = 0; index < payloads.size(); index++)
        writePart(out, index + 1 < payloads.size() ? payloadTypeOf(payloads[index + 1]) : 0,
                  contentOf(payloads[index]));
    return out.take();
}

Octets messageOctets(const IsakmpHeader& header, uint8_t firstPayload, OctetView body) {
    OctetWriter out;
    out.append(header.initiatorCookie).append(header.responderCookie);
    out.u8(firstPayload).u8(header.version).u8(static_cast<uint8_t>(header.exchange)).u8(header.encrypted);
    out.u32(header.messageId).u32(ISAKMP_HEADER_OCTETS + body.size()).append(body);
    return out.take();
}
