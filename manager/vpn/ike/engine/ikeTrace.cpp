#include "manager/vpn/ike/engine/ikeTrace.h"

#include <algorithm>

#include "core/log/formatText.h"
#include "core/log/moduleLogger.h"
#include "core/log/undecodableTrace.h"
#include "core/net/ipv6Address.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/ike/proposals/phase2Proposal.h"

namespace {

// Names for transforms and their attributes. The first matching row applies.
enum Protocol : uint8_t { IKE = 1, AH, ESP, COMPRESSION };
constexpr uint16_t TRANSFORM = 0;  // the transform ID, not an attribute
constexpr uint16_t ANY = UINT16_MAX;
struct AttributeName {
    uint8_t protocol;
    uint16_t attribute, value;
    const char* text;
};
constexpr AttributeName ATTRIBUTE_NAMES[] = {
    {IKE, 1, 1, "DES"},
    {IKE, 1, 5, "3DES"},
    {IKE, 1, 7, "AES"},
    {IKE, 2, 1, "MD5"},
    {IKE, 2, 2, "SHA-1"},
    {IKE, 3, 1, "PSK"},
    {IKE, 3, 3, "RSA signatures"},
    {IKE, 3, 64221, "hybrid XAUTH"},
    {IKE, 3, 65001, "PSK with XAUTH"},
    {IKE, 3, 65005, "RSA signatures with XAUTH"},
    {IKE, 4, ANY, "group %u"},
    {IKE, 14, ANY, "%u bits"},
    {AH, TRANSFORM, ANY, "AH"},
    {ESP, TRANSFORM, 2, "ESP with DES"},
    {ESP, TRANSFORM, 3, "ESP with 3DES"},
    {ESP, TRANSFORM, 11, "ESP without a cipher"},
    {ESP, TRANSFORM, 12, "ESP with AES"},
    {COMPRESSION, TRANSFORM, ANY, "compression"},
    {ESP, 3, ANY, "group %u"},
    {ESP, 4, TUNNEL, "tunnel"},
    {ESP, 4, ANY, "tunnel in UDP (%u)"},
    {ESP, 5, 1, "MD5"},
    {ESP, 5, 2, "SHA-1"},
    {ESP, 6, ANY, "%u bits"},
};

std::string attributeText(uint8_t protocol, uint16_t attribute, uint32_t value) {
    const auto* found = std::ranges::find_if(ATTRIBUTE_NAMES, [&](const AttributeName& row) {
        return row.protocol == protocol && row.attribute == attribute && (row.value == value || row.value == ANY);
    });
    return found == std::end(ATTRIBUTE_NAMES) ? "" : " " + formatText(found->text, value) + ",";
}

std::string transformText(const Proposal& proposal, const Transform& transform) {
    std::string text = formatText("    offer %d.%d:", proposal.number, transform.number);
    text += attributeText(proposal.protocol, TRANSFORM, transform.id);
    const uint8_t table = proposal.protocol == AH ? uint8_t{ESP} : proposal.protocol;  // AH has the attributes of ESP
    for (const DataAttribute& attribute : transform.attributes)
        text += attributeText(table, attribute.type, attribute.number());
    const auto lifetime = (proposal.protocol == IKE ? phase1Lifetime : phase2Lifetime)(transform.attributes);
    return text + (lifetime && lifetime->seconds > 0 ? formatText(" %u s", lifetime->seconds) : " for ever");
}

std::string identityText(const IdPayload& id) {
    constexpr uint8_t ADDRESS = 1, NETWORK = 4;
    OctetReader data(id.data);
    if (id.type == ADDRESS || id.type == NETWORK) {
        const std::string address = ipv4Text(data.u32());
        return id.type == ADDRESS ? address : address + "/" + ipv4Text(data.u32());
    }
    const bool isText = std::ranges::all_of(id.data, [](uint8_t octet) { return octet >= ' ' && octet < 0x7F; });
    return isText ? std::string(textOf(id.data)) : formatText("of %zu octets", id.data.size());
}

// Returns what follows the payload's name.
std::string detailsOf(const Payload& payload) {
    if (const auto* id = std::get_if<IdPayload>(&payload))
        return " " + identityText(*id);
    if (const auto* notify = std::get_if<NotifyPayload>(&payload))
        return formatText(" %d %s", notify->type, notifyText(notify->type));
    if (const auto* deleted = std::get_if<DeletePayload>(&payload))
        return formatText(" of protocol %d", deleted->protocol);
    if (const auto* settings = std::get_if<ConfigurationPayload>(&payload)) {
        constexpr const char* KINDS[] = {"", " wanted", " given", " set", " confirmed"};
        return settings->kind < std::size(KINDS) ? KINDS[settings->kind] : "";
    }
    return "";
}

const char* nameOf(ExchangeType exchange) {
    switch (exchange) {
        case ExchangeType::mainMode:
            return "main mode";
        case ExchangeType::aggressive:
            return "aggressive mode";
        case ExchangeType::informational:
            return "information";
        case ExchangeType::transaction:
            return "configuration";
        case ExchangeType::quickMode:
            return "quick mode";
    }
    return "";
}

}  // namespace

std::vector<std::string> readableLines(const Payloads& payloads) {
    constexpr const char* NAMES[] = {"SA",     "key",       "identity", "certificate", "certificate request",
                                     "proof",  "signature", "nonce",    "notice",      "deletion",
                                     "vendor", "settings",  "NAT",      "NAT address"};
    static_assert(std::size(NAMES) == std::variant_size_v<Payload>);
    std::vector<std::string> lines(1);
    for (const Payload& payload : payloads) {
        lines[0] += (lines[0].empty() ? "" : ", ") + (NAMES[payload.index()] + detailsOf(payload));
        if (const auto* sa = std::get_if<SaPayload>(&payload))
            for (const Proposal& proposal : sa->proposals)
                for (const Transform& transform : proposal.transforms)
                    lines.push_back(transformText(proposal, transform));
    }
    return lines;
}

void traceIke(const char* sender, ExchangeType exchange, const Payloads& payloads) {
    std::string title = formatText("IKE: %s, %s: ", sender, nameOf(exchange));
    for (const std::string& line : readableLines(payloads))
        LMM_Log(LMM_VPN_ID, LMM_PRIO_WIRE, "%s%s", std::exchange(title, {}).c_str(), line.c_str());
}

void traceUndecodable(OctetView message) {
    traceUndecodable(LMM_VPN_ID, "gateway", "ISAKMP", message);
}
