// The state of an ISAKMP SA, which phase 1 negotiates. The exchanges fill it in step by step.
#pragma once

#include "manager/vpn/ike/certificates/gatewaySignature.h"
#include "manager/vpn/ike/keys/dhPair.h"
#include "manager/vpn/ike/keys/phase1Keys.h"
#include "manager/vpn/ike/proposals/gatewayQuirks.h"
#include "manager/vpn/ike/proposals/phase1Proposal.h"

constexpr uint16_t IKE_PORT = 500;
constexpr uint16_t NAT_PORT = 4500;  // both ends move to it if there is a NAT between them and both support it

// Addresses are in host byte order.
struct IkePath {
    uint32_t localAddress = 0;
    uint16_t localPort = IKE_PORT;
    uint32_t gateway = 0;
    uint16_t remotePort = IKE_PORT;
    bool overTcp = false;

    bool operator==(const IkePath&) const = default;
};

// The versions of NAT traversal that the phone offers, depending on its UDP ports for IKE.
struct NatOffers {
    bool toPort4500 = false;  // RFC 3947 and its later drafts
    bool onSamePort = false;  // the early drafts
};

struct NatState {
    bool peerSupportsNat = false;    // both ends support a common version of NAT traversal
    bool canMoveToPort4500 = false;  // both ends support a version that moves to port 4500
    bool peerFollowsRfc = false;     // the peer supports RFC 3947, not only a draft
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
    Phase1Secrets secrets;  // the input of the keys. Not all of it is secret: the cookies identify this SA
    std::optional<AgreedPhase1> agreed;
    std::optional<DhPair> dh;
    std::optional<Phase1Keys> keys;  // messages are encrypted once they are set
    Octets offeredSa;                // the body of the initiator's SA payload, for HASH_I and HASH_R
    std::optional<IdPayload> peerId;
    Certificates gatewayChain;  // the gateway's certificate first, even a refused one; empty with a pre-shared key
    std::optional<IkeCfgRecord> configuration;  // may lack an address
    bool initialContactDue = false;             // the phone must still send INITIAL_CONTACT

    uint64_t encryptedOctets = 0;  // in both directions, for the limit in kilobytes

    GatewayQuirks quirks() const { return quirksOf(tunnel.vendor); }
};
