// What phone and gateway have agreed on so far in one phase 1. The exchanges fill it in step by step.
#pragma once

#include "manager/vpn/ike/certificates/gatewayProof.h"
#include "manager/vpn/ike/keys/dhPair.h"
#include "manager/vpn/ike/keys/phase1Keys.h"
#include "manager/vpn/ike/proposals/gatewayQuirks.h"
#include "manager/vpn/ike/proposals/phase1Proposal.h"

constexpr uint16_t IKE_PORT = 500;
constexpr uint16_t NAT_PORT = 4500;  // both ends move there when a NAT lies between them, if both can

// Addresses are numbers whose most significant byte is the first octet.
struct IkePath {
    uint32_t localAddress = 0;
    uint16_t localPort = IKE_PORT;
    uint32_t gateway = 0;
    uint16_t remotePort = IKE_PORT;
    bool overTcp = false;

    bool operator==(const IkePath&) const = default;
};

// The kinds of NAT traversal that the phone offers. That depends on its ports.
struct NatOffers {
    bool toPort4500 = false;  // RFC 3947 and its last drafts
    bool onSamePort = false;  // the first drafts
};

struct NatState {
    bool peerSupportsNat = false;    // the ends have a kind of NAT traversal in common
    bool canMoveToPort4500 = false;  // they have one in common that moves to port 4500 if there is a NAT
    bool peerFollowsRfc = false;     // RFC 3947, not only a draft
    bool phoneIsBehind = false;
    bool gatewayIsBehind = false;

    bool isPresent() const { return phoneIsBehind || gatewayIsBehind; }
};

struct IsakmpSa {
    IkeTunnel tunnel;
    IkeRole role = IkeRole::initiator;  // the phone's
    IkePath path;
    NatOffers natOffers;

    NatState nat;
    Phase1Secrets secrets;  // with the cookies that name this SA
    std::optional<AgreedPhase1> agreed;
    std::optional<DhPair> dh;
    std::optional<Phase1Keys> keys;   // once they are there, messages are encrypted
    Octets offeredSa;                 // the initiator's SA payload, which both ends' proofs cover
    std::optional<IdPayload> peerId;  // the name by which the gateway has introduced itself
    Certificates gatewayChain;        // the gateway's certificate first, even a refused one; empty with a shared key
    std::optional<IkeCfgRecord> configuration;  // what the gateway lends the phone; may lack an address
    bool initialContactDue = false;             // the phone must still tell the gateway to drop all older SAs

    uint64_t encryptedOctets = 0;  // in both directions; a phase 1 can have a limit in kilobytes

    GatewayQuirks quirks() const { return quirksOf(tunnel.vendor); }
};
