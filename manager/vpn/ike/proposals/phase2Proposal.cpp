/*
 * Turns the phone's phase 2 settings into SA payloads and finds out which of them a gateway's
 * payload agrees with. To send, phase2SaPayload() numbers the settings and proposalsOf() writes
 * one entry for each protocol in use. To receive, readSuites() checks the payload and groups its
 * entries by number into suites, and Match compares one suite with one setting while it collects
 * SPIs, lifetime and encapsulation. The AgreedPhase2 that results goes back through proposalsOf()
 * when the phone has to answer.
 */
#include "manager/vpn/ike/proposals/phase2Proposal.h"

#include <algorithm>
#include <map>

#include "platform/octets/octetWriter.h"

namespace {

constexpr uint8_t IPCOMP_LZS = 3;
// For AH, the hash appears twice, as this transform number and as an attribute. proposalsOf()
// derives both from the same setting, so they cannot disagree.
constexpr uint8_t AH_MD5 = 2;
constexpr uint8_t AH_SHA = 3;
constexpr uint16_t LIFE_TYPE = 1;
constexpr uint16_t LIFE_DURATION = 2;

// The attributes of a transform for ESP or AH, with the numbers of RFC 2407, section 4.5.
struct Phase2Attributes {
    uint16_t group = 0;
    uint16_t encapsulation = 0;
    uint16_t hash = 0;
    uint16_t keyBits = 0;
    uint16_t vovoraUdpPort = 0;  // only from gateways
};
constexpr AttributeMember<Phase2Attributes> ESP_MEMBERS[] = {
    LIFETIME<Phase2Attributes>,   {3, &Phase2Attributes::group},   {4, &Phase2Attributes::encapsulation},
    {5, &Phase2Attributes::hash}, {6, &Phase2Attributes::keyBits}, {32766, &Phase2Attributes::vovoraUdpPort},
};
// AH has no cipher, so no key length.
constexpr AttributeMember<Phase2Attributes> AH_MEMBERS[] = {
    {5, &Phase2Attributes::hash},
    LIFETIME<Phase2Attributes>,
    {3, &Phase2Attributes::group},
    {4, &Phase2Attributes::encapsulation},
};
constexpr AttributeTable<Phase2Attributes> ESP_TABLE{ESP_MEMBERS, LIFE_TYPE, LIFE_DURATION};
constexpr AttributeTable<Phase2Attributes> AH_TABLE{AH_MEMBERS, LIFE_TYPE, LIFE_DURATION};

// Only AES has a key length to negotiate: 16 key bytes give 128. An empty cipher does not equal
// aes, so a proposal without ESP gives 0 as well.
uint16_t keyBitsOf(const Phase2Proposal& proposal) {
    return proposal.cipher == EspCipher::aes ? proposal.keyBytes * 8 : 0;
}

Lifetime lifetimeOf(const Phase2Proposal& proposal) {
    return {static_cast<uint32_t>(proposal.lifetime.count()), proposal.kilobytes};
}

// All protocols have the same proposal number, so the gateway must accept all of them or none.
std::vector<Proposal> proposalsOf(const Phase2Proposal& proposal, uint16_t encapsulation, uint32_t spi,
                                  uint8_t number) {
    const Octets spiOctets = OctetWriter().u32(spi).take();
    const auto hash = static_cast<uint16_t>(proposal.hash);
    std::vector<Proposal> proposals;
    // Each entry has exactly one transform, with the number 1. Alternatives are separate proposals
    // with their own numbers, not several transforms in one entry.
    const auto add = [&](IpsecProtocol protocol, Octets ownSpi, uint8_t id, DataAttributes attributes) {
        proposals.push_back(
            {number, static_cast<uint8_t>(protocol), std::move(ownSpi), {{1, id, std::move(attributes)}}});
    };
    // If AH is in use, it does the authentication, so ESP gets the hash 0. Match then skips the
    // hash of ESP for the same reason.
    if (proposal.cipher)
        add(IpsecProtocol::esp, spiOctets, static_cast<uint8_t>(*proposal.cipher),
            ESP_TABLE.write({.group = proposal.group,
                             .encapsulation = encapsulation,
                             .hash = proposal.ah ? uint16_t{0} : hash,
                             .keyBits = keyBitsOf(proposal)},
                            lifetimeOf(proposal)));
    // AH is written with TUNNEL even if ESP is to be encapsulated in UDP.
    if (proposal.ah)
        add(IpsecProtocol::ah, spiOctets, proposal.hash == IpsecHash::sha1 ? AH_SHA : AH_MD5,
            AH_TABLE.write({.group = proposal.group, .encapsulation = TUNNEL, .hash = hash}, lifetimeOf(proposal)));
    // Compression has a CPI of two octets in place of an SPI, and no attributes, so no lifetime
    // either.
    if (proposal.compression)
        add(IpsecProtocol::compression, OctetWriter().u16(LZS_CPI).take(), IPCOMP_LZS, {});
    return proposals;
}

// --- The gateway's proposals ---

struct ReceivedTransform {
    uint8_t id;
    Phase2Attributes attributes;
    Lifetime lifetime;
};
struct ReceivedProtocol {
    uint32_t spi = 0;
    std::vector<ReceivedTransform> transforms;
};
using ReceivedSuite = std::map<IpsecProtocol, ReceivedProtocol>;

// A key length is mandatory for AES and forbidden for the other ciphers: AES with 0 bits is
// refused, and so is another cipher with 128.
bool hasValidKeyLength(const ReceivedTransform& transform) {
    const bool isAes = transform.id == static_cast<uint8_t>(EspCipher::aes);
    const uint16_t bits = transform.attributes.keyBits;
    return isAes ? bits == 128 || bits == 192 || bits == 256 : bits == 0;
}

std::optional<ReceivedProtocol> readProtocol(const Proposal& proposal) {
    const auto protocol = static_cast<IpsecProtocol>(proposal.protocol);
    const bool isCompression = protocol == IpsecProtocol::compression;
    // An SPI has four octets; for compression, the two octets of a bare CPI are accepted too. The
    // check comes before the number is read, so the value fits into 32 bits.
    if (proposal.spi.size() != 4 && !(isCompression && proposal.spi.size() == 2))
        return std::nullopt;
    ReceivedProtocol received{.spi = static_cast<uint32_t>(OctetReader(proposal.spi).number(proposal.spi.size()))};
    for (const Transform& transform : proposal.transforms) {
        // Transforms for compression are read with the table for ESP. Match uses only their
        // number, not their attributes.
        const auto values = (protocol == IpsecProtocol::ah ? AH_TABLE : ESP_TABLE).read(transform.attributes);
        if (!values)
            return std::nullopt;
        received.transforms.push_back({transform.id, values->attributes, values->lifetime});
        // One transform with a bad key length makes the whole payload invalid, even if another one
        // would fit.
        if (protocol == IpsecProtocol::esp && !hasValidKeyLength(received.transforms.back()))
            return std::nullopt;
    }
    return received;
}

// Returns the suites in the gateway's order, or none if one of them is invalid.
std::vector<ReceivedSuite> readSuites(const SaPayload& sa) {
    std::vector<ReceivedSuite> suites;
    for (size_t index = 0; index < sa.proposals.size(); index++) {
        const Proposal& proposal = sa.proposals[index];
        // Checked on the raw number, so that only protocols between AH and compression are cast
        // and become keys of a suite.
        const bool isKnown = proposal.protocol >= static_cast<uint8_t>(IpsecProtocol::ah) &&
                             proposal.protocol <= static_cast<uint8_t>(IpsecProtocol::compression);
        auto protocol = isKnown ? readProtocol(proposal) : std::nullopt;
        // Numbers may not decrease: 1, 1, 2 gives two suites, the first with two protocols,
        // whereas 1, 2, 1 makes the payload invalid.
        if (!protocol || (index > 0 && proposal.number < sa.proposals[index - 1].number))
            return {};
        if (index == 0 || proposal.number != sa.proposals[index - 1].number)
            suites.emplace_back();
        // emplace() fails if the suite already has this protocol. Two entries for ESP under one
        // number would be ambiguous.
        if (!suites.back().emplace(static_cast<IpsecProtocol>(proposal.protocol), std::move(*protocol)).second)
            return {};
    }
    return suites;
}

// Transport mode is not among these values, so a transform that asks for it does not fit.
bool isValidEncapsulation(uint16_t mode) {
    return mode == TUNNEL || mode == UDP_TUNNEL || mode == UDP_TUNNEL_CHECKPOINT || mode == UDP_TUNNEL_DRAFT;
}

// Compares one of the gateway's suites with a proposal of the phone.
class Match {
public:
    Match(const ReceivedSuite& suite, const Phase2Proposal& proposal, IkeRole phoneRole)
        : m_suite(suite), m_phoneRole(phoneRole), m_agreed{.proposal = proposal, .lifetime = lifetimeOf(proposal)} {}

    // Call this only once for each Match: accept() adds to m_agreed as it goes, and a failed
    // comparison leaves it partly filled. The copy keeps the comparisons on the phone's own values
    // while acceptGroup() may change m_agreed.
    std::optional<AgreedPhase2> result() {
        const Phase2Proposal proposal = m_agreed.proposal;
        const bool fits =
            accept(IpsecProtocol::esp, proposal.cipher.has_value(),
                   [&](const ReceivedTransform& transform) {
                       // The cipher can be dereferenced here, because accept() does not call this
                       // function unless the cipher is set.
                       return transform.id == static_cast<uint8_t>(*proposal.cipher) &&
                              transform.attributes.keyBits == keyBitsOf(proposal) &&
                              isValidEncapsulation(transform.attributes.encapsulation) &&
                              (proposal.ah || transform.attributes.hash == static_cast<uint16_t>(proposal.hash));
                   }) &&
            accept(IpsecProtocol::ah, proposal.ah,
                   [&](const ReceivedTransform& transform) {
                       return transform.attributes.hash == static_cast<uint16_t>(proposal.hash);
                   }) &&
            accept(IpsecProtocol::compression, proposal.compression,
                   [](const ReceivedTransform& transform) { return transform.id == IPCOMP_LZS; });
        // A setting without any protocol would fit an empty suite. The check of the SPIs keeps
        // that from counting as an agreement.
        return fits && !m_agreed.spis.empty() ? std::optional(m_agreed) : std::nullopt;
    }

private:
    template <typename Fits>
    bool accept(IpsecProtocol protocol, bool isProposed, Fits fits) {
        const auto received = m_suite.find(protocol);
        // The protocols must be the same on both sides: absent from both is a match, present in
        // only one is not.
        if (received == m_suite.end() || !isProposed)
            return received == m_suite.end() && !isProposed;
        // Among several fitting transforms, the first in the gateway's order is taken.
        const auto transform = std::ranges::find_if(received->second.transforms, fits);
        if (transform == received->second.transforms.end())
            return false;
        m_agreed.spis.push_back({protocol, received->second.spi});
        if (protocol == IpsecProtocol::compression)
            return true;
        // Starts from the phone's lifetime and is applied for ESP and then AH: with 3600 seconds
        // on the phone, 28800 for ESP and 1800 for AH, 1800 remain.
        m_agreed.lifetime = shorterOf(m_agreed.lifetime, transform->lifetime);
        if (protocol == IpsecProtocol::esp) {
            m_agreed.encapsulation = transform->attributes.encapsulation;
            if (transform->attributes.vovoraUdpPort != 0)
                m_agreed.vovoraUdpPort = transform->attributes.vovoraUdpPort;
        }
        return acceptGroup(transform->attributes.group);
    }

    // As initiator, the phone has already made its offer with its own group, so the gateway must
    // keep it. As responder, the phone adopts the group that the gateway has chosen.
    bool acceptGroup(uint16_t group) {
        if (m_phoneRole == IkeRole::initiator)
            return group == m_agreed.proposal.group;
        m_agreed.proposal.group = group;
        return true;
    }

    const ReceivedSuite& m_suite;
    const IkeRole m_phoneRole;
    AgreedPhase2 m_agreed;
};

}  // namespace

std::span<const Phase2Proposal> proposalsFrom(size_t first, const std::vector<Phase2Proposal>& all) {
    constexpr size_t MAX_IN_ONE_MESSAGE = 10;
    // Must come before the modulo, which would divide by zero. The result points into `all`, so
    // the vector must outlive it unchanged.
    if (all.empty())
        return {};
    first %= all.size();
    size_t end = first + 1;
    // A quick mode message has room for one key exchange value, so its proposals must share a
    // group. With the groups 14, 14, 2, `first` = 0 gives two proposals, 2 gives one, and 3 wraps
    // around to 0.
    while (end < all.size() && end - first < MAX_IN_ONE_MESSAGE && all[end].group == all[first].group)
        end++;
    return std::span(all).subspan(first, end - first);
}

SaPayload phase2SaPayload(std::span<const Phase2Proposal> proposals, uint16_t encapsulation, uint32_t spi) {
    SaPayload sa;
    uint8_t number = 0;
    // The numbers start at 1 and rise with each setting, so the gateway sees them as alternatives
    // in the phone's order of preference.
    for (const Phase2Proposal& proposal : proposals)
        std::ranges::move(proposalsOf(proposal, encapsulation, spi, ++number), std::back_inserter(sa.proposals));
    return sa;
}

std::optional<AgreedPhase2> agreeOnPhase2(const SaPayload& sa, std::span<const Phase2Proposal> own, IkeRole phoneRole) {
    // An invalid payload gives no suites, so the loops find nothing. The phone's list is the outer
    // loop: its order decides, not the gateway's.
    const std::vector<ReceivedSuite> suites = readSuites(sa);
    for (const Phase2Proposal& proposal : own)
        for (const ReceivedSuite& suite : suites)
            if (auto agreed = Match(suite, proposal, phoneRole).result())
                return agreed;
    return std::nullopt;
}

// Writes the single agreed suite the same way as an offer, with the gateway's group and
// encapsulation.
SaPayload phase2SaResponse(const AgreedPhase2& agreed, uint32_t spi) {
    return {.proposals = proposalsOf(agreed.proposal, agreed.encapsulation, spi, 1)};
}

std::optional<Lifetime> phase2Lifetime(const DataAttributes& attributes) {
    return readLifetime(attributes, LIFE_TYPE, LIFE_DURATION);
}
