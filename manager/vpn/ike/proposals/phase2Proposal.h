// The algorithms for the traffic's SAs: makes the phone's offer, and chooses from a gateway's offer.
#pragma once

#include <span>

#include "manager/vpn/ike/ipsecSas.h"
#include "manager/vpn/ike/proposals/phase1Proposal.h"

// The numbers in IKE's messages.
enum EncapsulationMode : uint16_t {
    TUNNEL = 1,
    UDP_TUNNEL = 3,                 // as in RFC 3947
    UDP_TUNNEL_CHECKPOINT = 61440,  // as Checkpoint's gateways do it
    UDP_TUNNEL_DRAFT = 61443,       // as in the drafts of RFC 3947
};

// The offers for one message: up to ten with the same group, from the index first % all.size() on. Empty if `all` is.
std::span<const Phase2Proposal> offersFrom(size_t first, const std::vector<Phase2Proposal>& all);

// `encapsulation` is an EncapsulationMode. The gateway will name its packets to the phone by `spi`, whichever offer it
// takes.
SaPayload phase2SaPayload(std::span<const Phase2Proposal> offers, uint16_t encapsulation, uint32_t spi);

struct AgreedPhase2 {
    Phase2Proposal offer;  // with the group that the gateway has named
    uint16_t encapsulation = TUNNEL;
    Lifetime lifetime;  // the shorter one of phone and gateway
    struct Spi {
        IpsecProtocol protocol;
        uint32_t gateways;  // the SPI for packets to the gateway
    };
    std::vector<Spi> spis;
    std::optional<uint16_t> vovoraUdpPort;  // Vovora's gateway wants ESP in UDP to this port of its own
};
// Chooses the first of the phone's offers that the gateway's message contains. None: there is none, the message is
// invalid, or the gateway has changed the group of the phone's offer. `phone` is the phone's role in phase 2.
std::optional<AgreedPhase2> agreeOnPhase2(const SaPayload& sa, std::span<const Phase2Proposal> own, IkeRole phone);
SaPayload phase2Answer(const AgreedPhase2& agreed, uint32_t spi);  // `spi` as in phase2SaPayload

std::optional<Lifetime> phase2Lifetime(const DataAttributes& attributes);  // as phase1Lifetime

constexpr uint16_t LZS_CPI = 3;  // the phone's SPI for compressed packets
