// Negotiates the algorithms of IPsec SAs.
#pragma once

#include <span>

#include "manager/vpn/ike/ipsecSas.h"
#include "manager/vpn/ike/proposals/phase1Proposal.h"

enum EncapsulationMode : uint16_t {
    TUNNEL = 1,
    UDP_TUNNEL = 3,                 // of RFC 3947
    UDP_TUNNEL_CHECKPOINT = 61440,  // of Checkpoint's gateways
    UDP_TUNNEL_DRAFT = 61443,       // of the drafts of RFC 3947
};

// Returns the proposals for one message: up to ten with the same group, from the index first % all.size() on. Returns
// none if `all` is empty.
std::span<const Phase2Proposal> proposalsFrom(size_t first, const std::vector<Phase2Proposal>& all);

// `encapsulation` is an EncapsulationMode, `spi` is the one of the inbound SA, for all proposals.
SaPayload phase2SaPayload(std::span<const Phase2Proposal> proposals, uint16_t encapsulation, uint32_t spi);

struct AgreedPhase2 {
    Phase2Proposal proposal;  // with the gateway's group
    uint16_t encapsulation = TUNNEL;
    Lifetime lifetime;  // the shorter one of phone and gateway
    struct Spi {
        IpsecProtocol protocol;
        uint32_t outbound;  // chosen by the gateway, for the SA that the phone sends with
    };
    std::vector<Spi> spis;
    std::optional<uint16_t> vovoraUdpPort;  // Vovora's gateway wants ESP in UDP on this port
};
// Selects the first proposal of the phone that the gateway's message contains. Returns std::nullopt if there is no
// match, if `sa` is invalid, or if the gateway has changed the group of the phone's proposal. `phoneRole` is the
// phone's role in quick mode.
std::optional<AgreedPhase2> agreeOnPhase2(const SaPayload& sa, std::span<const Phase2Proposal> own, IkeRole phoneRole);
SaPayload phase2SaResponse(const AgreedPhase2& agreed, uint32_t spi);  // `spi` as in phase2SaPayload

std::optional<Lifetime> phase2Lifetime(const DataAttributes& attributes);  // as phase1Lifetime

constexpr uint16_t LZS_CPI = 3;  // of the inbound SA for compression
