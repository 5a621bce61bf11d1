// One phase 1 with a gateway: what has been agreed so far.
#pragma once

#include "manager/vpn/ike/certificates/gatewayProof.h"
#include "manager/vpn/ike/keys/dhPair.h"
#include "manager/vpn/ike/keys/phase1Keys.h"
#include "manager/vpn/ike/proposals/gatewayHabits.h"
#include "manager/vpn/ike/proposals/phase1Proposal.h"

constexpr uint16_t IKE_PORT = 500;
constexpr uint16_t NAT_PORT = 4500;  // to which both ends move when there is a NAT between them

struct IkePath {
    uint32_t localAddress = 0;
    uint16_t localPort = IKE_PORT;
    uint32_t gateway = 0;
    uint16_t remotePort = IKE_PORT;
    bool overTcp = false;

    bool operator==(const IkePath&) const = default;
};

// Which ways around a NAT this end offers: it depends on the ports that it has.
struct NatOffers {
    bool toPort4500 = false;  // RFC 3947 and its last drafts
    bool onSamePort = false;  // the first ones
};

struct NatState {
    bool peerSpeaks = false;     // any of them
    bool peerMovesPort = false;  // to 4500
    bool peerHasRfc = false;     // and not only a draft
    bool phoneIsBehind = false;
    bool gatewayIsBehind = false;

    bool isPresent() const { return phoneIsBehind || gatewayIsBehind; }
};

struct IsakmpSa {
    IkeTunnel tunnel;
    IkeRole role = IkeRole::initiator;
    IkePath path;
    NatOffers natOffers;

    NatState nat;
    Phase1Secrets secrets;  // the cookies are in them
    std::optional<AgreedPhase1> agreed;
    std::optional<DhPair> dh;
    std::optional<Phase1Keys> keys;  // once they are there, messages are encrypted
    Octets offeredSa;                // the initiator's SA payload, which the proofs cover
    std::optional<IdPayload> peerId;
    Certificates gatewayChain;
    std::optional<IkeCfgRecord> configuration;
    bool initialContactDue = false;  // the gateway is to hear that the phone knows of no older SAs

    uint64_t encryptedOctets = 0;  // both ways: phase 1 may end after so many

    GatewayHabits habits() const { return habitsOf(tunnel.vendor); }
};
