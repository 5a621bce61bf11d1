#include "manager/vpn/ike/exchanges/natTraversal.h"

#include <algorithm>

#include "manager/vpn/ike/exchanges/vovora.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/octets/octetWriter.h"

namespace {

using VendorId = std::array<uint8_t, 16>;
constexpr VendorId RFC_3947{0x4A, 0x13, 0x1C, 0x81, 0x07, 0x03, 0x58, 0x45,
                            0x5C, 0x57, 0x28, 0xF2, 0x0E, 0x95, 0x45, 0x2F};
constexpr VendorId DRAFT_02_LINE{0x90, 0xCB, 0x80, 0x91, 0x3E, 0xBB, 0x69, 0x6E,
                                 0x08, 0x63, 0x81, 0xB5, 0xEC, 0x42, 0x7B, 0x1F};
constexpr VendorId DRAFT_02{0xCD, 0x60, 0x46, 0x43, 0x35, 0xDF, 0x21, 0xF8,
                            0x7C, 0xFD, 0xB2, 0xFC, 0x68, 0xB6, 0xA4, 0x48};
constexpr VendorId EARLY{0x44, 0x85, 0x15, 0x2D, 0x18, 0xB6, 0xBB, 0xCC,
                         0x0B, 0xE8, 0xA8, 0x46, 0x95, 0x79, 0xDD, 0xCC};
constexpr VendorId DRAFT_00{0x44, 0x85, 0x15, 0x2D, 0x18, 0xB6, 0xBB, 0xCD,
                            0x0B, 0xE8, 0xA8, 0x46, 0x95, 0x79, 0xDD, 0xCC};
constexpr std::array<uint8_t, 8> XAUTH{0x09, 0x00, 0x26, 0x89, 0xDF, 0xD6, 0xB7, 0x12};

bool is(const VendorIdPayload& received, OctetView known) {
    return std::ranges::equal(received.id, known);
}

Octets natHash(const IsakmpSa& sa, uint32_t address, uint16_t port) {
    return digest(sa.agreed->proposal.hash, {sa.secrets.initiatorCookie, sa.secrets.responderCookie,
                                             OctetWriter().u32(address).u16(port).view()});
}

}  // namespace

Payloads ownVendorIds(const IsakmpSa& sa) {
    Payloads ids = vovoraVendorIds(sa);
    const auto add = [&](std::initializer_list<OctetView> values) {
        for (const OctetView value : values)
            ids.push_back(VendorIdPayload{{value.begin(), value.end()}});
    };
    const bool isResponse = sa.nat.peerSupportsNat;
    if (isResponse && sa.nat.peerFollowsRfc)
        add({RFC_3947});
    else if (isResponse && sa.nat.canMoveToPort4500)
        add({DRAFT_02_LINE, DRAFT_02});
    else if (!isResponse && sa.natOffers.toPort4500)
        add({RFC_3947, DRAFT_02_LINE, DRAFT_02});
    if (sa.natOffers.onSamePort && !sa.nat.canMoveToPort4500)
        add({EARLY, DRAFT_00});
    add({XAUTH});
    return ids;
}

void recordVendorIds(IsakmpSa& sa, const Payloads& received) {
    for (const VendorIdPayload* vendor : allOf<VendorIdPayload>(received)) {
        const bool movesPort = is(*vendor, RFC_3947) || is(*vendor, DRAFT_02_LINE) || is(*vendor, DRAFT_02);
        if (movesPort && sa.natOffers.toPort4500) {
            sa.nat.peerSupportsNat = sa.nat.canMoveToPort4500 = true;
            sa.nat.peerFollowsRfc |= is(*vendor, RFC_3947);
        } else if (sa.natOffers.onSamePort && (is(*vendor, EARLY) || is(*vendor, DRAFT_00))) {
            sa.nat.peerSupportsNat = true;
        }
    }
}

Payloads natDiscovery(const IsakmpSa& sa) {
    if (!sa.nat.peerSupportsNat)
        return {};
    const bool asInDraft = !sa.nat.peerFollowsRfc;
    return {NatDiscoveryPayload{natHash(sa, sa.path.gateway, sa.path.remotePort), asInDraft},
            NatDiscoveryPayload{natHash(sa, sa.path.localAddress, sa.path.localPort), asInDraft}};
}

// The first hash is of the phone's address as the gateway sees it, the others are of the gateway's own addresses.
void handleNatDiscovery(IsakmpSa& sa, const Payloads& received) {
    const auto hashes = allOf<NatDiscoveryPayload>(received);
    if (!sa.nat.peerSupportsNat || hashes.empty())
        return;
    const Octets phone = natHash(sa, sa.path.localAddress, sa.path.localPort);
    const Octets gateway = natHash(sa, sa.path.gateway, sa.path.remotePort);
    sa.nat.phoneIsBehind = hashes[0]->hash != phone;
    sa.nat.gatewayIsBehind =
        std::none_of(hashes.begin() + 1, hashes.end(), [&](const auto* one) { return one->hash == gateway; });
    if (sa.nat.phoneIsBehind)
        vpnInformation("NAT-Detected , This END is behind NAT!!");
    if (sa.role == IkeRole::initiator && sa.nat.isPresent() && sa.nat.canMoveToPort4500)
        sa.path.localPort = sa.path.remotePort = NAT_PORT;
}
