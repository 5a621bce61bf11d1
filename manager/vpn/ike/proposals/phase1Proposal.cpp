#include "manager/vpn/ike/proposals/phase1Proposal.h"

#include "manager/vpn/ike/proposals/gatewayQuirks.h"

namespace {

constexpr uint8_t KEY_IKE = 1;
constexpr uint16_t LIFE_TYPE = 11;
constexpr uint16_t LIFE_DURATION = 12;

constexpr AttributeMember<Phase1Attributes> MEMBERS[] = {
    {1, &Phase1Attributes::cipher}, {14, &Phase1Attributes::keyBits},       {2, &Phase1Attributes::hash},
    {4, &Phase1Attributes::group},  {3, &Phase1Attributes::authentication}, LIFETIME<Phase1Attributes>,
};
constexpr AttributeTable<Phase1Attributes> TABLE{MEMBERS, LIFE_TYPE, LIFE_DURATION};

// Authentication with XAUTH has two numbers: the first one if the phone is the initiator, the next one if the gateway
// is.
uint16_t authenticationNumber(IkeAuthentication authentication, IkeRole phoneRole) {
    const auto number = static_cast<uint16_t>(authentication);
    const bool isPair =
        authentication != IkeAuthentication::sharedSecret && authentication != IkeAuthentication::rsaSignatures;
    return isPair && phoneRole == IkeRole::responder ? number + 1 : number;
}

Phase1Attributes attributesOf(const Phase1Proposal& proposal, const IkeTunnel& tunnel, IkeRole phoneRole) {
    return {.cipher = static_cast<uint16_t>(proposal.cipher),
            .keyBits = static_cast<uint16_t>(proposal.cipher == IkeCipher::aes ? proposal.keyBytes * 8 : 0),
            .hash = static_cast<uint16_t>(proposal.hash),
            .group = tunnel.group,
            .authentication = authenticationNumber(tunnel.authentication, phoneRole)};
}

}  // namespace

SaPayload phase1SaPayload(const IkeTunnel& tunnel) {
    Proposal all{.number = static_cast<uint8_t>(tunnel.phase1.size())};  // a single one, with a transform for each
    const Lifetime lifetime{static_cast<uint32_t>(tunnel.lifetime.count()), tunnel.kilobytes};
    for (const Phase1Proposal& proposal : tunnel.phase1) {
        const auto number = static_cast<uint8_t>(all.transforms.size() + 1);
        all.transforms.push_back(
            {number, KEY_IKE, TABLE.write(attributesOf(proposal, tunnel, IkeRole::initiator), lifetime)});
        if (quirksOf(tunnel.vendor).isVovora)
            all.transforms.back().attributes.push_back(DataAttribute::ofBasic(32767, UINT16_MAX));
    }
    return {.proposals = {std::move(all)}};
}

std::optional<AgreedPhase1> agreeOnPhase1(const SaPayload& sa, const IkeTunnel& tunnel, IkeRole phoneRole) {
    if (sa.proposals.empty() || sa.proposals[0].protocol != ISAKMP_PROTOCOL)
        return std::nullopt;
    for (const Transform& transform : sa.proposals[0].transforms) {
        auto received = TABLE.read(transform.attributes);
        if (!received)
            continue;
        if (received->attributes.cipher != static_cast<uint16_t>(IkeCipher::aes))
            received->attributes.keyBits = 0;
        for (const Phase1Proposal& proposal : tunnel.phase1)
            if (received->attributes == attributesOf(proposal, tunnel, phoneRole))
                return AgreedPhase1{proposal, received->lifetime, transform};
    }
    return std::nullopt;
}

SaPayload phase1SaResponse(const AgreedPhase1& agreed) {
    Transform transform = agreed.transform;
    transform.number = 1;
    return {.proposals = {{.transforms = {std::move(transform)}}}};
}

std::optional<Lifetime> phase1Lifetime(const DataAttributes& attributes) {
    return readLifetime(attributes, LIFE_TYPE, LIFE_DURATION);
}
