// What the SAs for the traffic are made with: the phone's offer, and the choice from what a gateway sends.
#pragma once

#include <span>

#include "manager/vpn/ike/ipsecSas.h"
#include "manager/vpn/ike/proposals/phase1Proposal.h"

// In the numbers of RFC 2407 and RFC 3947.
enum EncapsulationMode : uint16_t {
    TUNNEL = 1,
    UDP_TUNNEL = 3,
    UDP_TUNNEL_CHECKPOINT = 61440,
    UDP_TUNNEL_DRAFT = 61443,
};

// As many of the phone's offers as fit into one message, from this one on: they have one group.
std::span<const Phase2Offer> offersFrom(size_t first, const std::vector<Phase2Offer>& all);

// All are offered under one SPI.
SaPayload phase2Offer(std::span<const Phase2Offer> offers, uint16_t encapsulation, uint32_t spi);

struct AgreedPhase2 {
    Phase2Offer offer;  // the group is that of the gateway
    uint16_t encapsulation = TUNNEL;
    Lifetime lifetime;  // of both the shorter
    struct Spi {
        IpsecProtocol protocol;
        uint32_t gateways;
    };
    std::vector<Spi> spis;
    std::optional<uint16_t> vovoraUdpPort;
};
// None: they have nothing in common. When the phone has begun, the gateway may not change the group.
std::optional<AgreedPhase2> agreeOnPhase2(const SaPayload& sa, std::span<const Phase2Offer> own, IkeRole phone);
SaPayload phase2Answer(const AgreedPhase2& agreed, uint32_t spi);

std::optional<Lifetime> phase2Lifetime(const DataAttributes& attributes);  // of a notification

constexpr uint16_t LZS_CPI = 3;  // the algorithm's number serves as the phone's own
