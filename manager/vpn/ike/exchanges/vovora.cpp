/*
 * Builds and recognizes what Vovora's gateways add to IKE: vendor IDs, keep-alives and the reasons
 * inside refusal notifications. vovoraVendorIds and isVovoraKeepAlive check the gateway's quirks
 * themselves; vovoraRefusal and vovoraKeepAlivePayloads do not, so their callers must.
 */
#include "manager/vpn/ike/exchanges/vovora.h"

#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/network/socketAddress.h"
#include "platform/octets/octetWriter.h"

Payloads vovoraVendorIds(const IsakmpSa& sa) {
    if (!sa.quirks().isVovora)
        return {};
    Payloads ids{VendorIdPayload{OctetWriter().text("BNEC").zeros(4).take()}};
    if (sa.natOffers.onSamePort) {
        // The phone's address and port come first, then the gateway's: 4 + 2 + 4 + 2 = 12 octets.
        // Their SHA-1 digest has 20 octets, so this vendor ID has 26.
        const Octets ends = OctetWriter()
                                .u32(sa.path.localAddress)
                                .u16(sa.path.localPort)
                                .u32(sa.path.gateway)
                                .u16(sa.path.remotePort)
                                .take();
        ids.push_back(VendorIdPayload{OctetWriter().text("NaT-SI").append(digest(IkeHash::sha1, {ends})).take()});
    }
    return ids;
}

Payloads vovoraKeepAlivePayloads() {
    const Proposal nothing{.protocol = 0, .spi = Octets(4), .transforms = {{}}};
    // With 12 octets the hash stays within the limit that isVovoraKeepAlive sets for the other
    // direction.
    return {HashPayload{randomOctets(12)}, SaPayload{.proposals = {nothing}}};
}

std::optional<Phase1Outcome> vovoraRefusal(const NotifyPayload& notify) {
    constexpr uint32_t REASON_OTHER_GROUP = 438;
    constexpr uint32_t REASON_REDIRECTION = 241;
    OctetReader in(notify.data);
    const uint32_t reason = in.u32();
    // Must precede the test of in.failed(): reading empty data fails too, and would turn a refused
    // password into proposalRefused.
    if (notify.type == NO_PROPOSAL_CHOSEN && notify.data.empty())
        return Phase1Outcome{.result = Phase1Result::passwordRefused};
    if (notify.type == NO_PROPOSAL_CHOSEN) {
        const uint16_t cipher = in.u16();
        const uint16_t group = in.u16();
        // One test covers all three reads. The values 438, 7 and 5 give the wanted group 5; with
        // another reason or truncated data it stays 0.
        if (in.failed() || reason != REASON_OTHER_GROUP)
            return Phase1Outcome{.result = Phase1Result::proposalRefused};
        vpnInformation("Recieved No Proposal choosen message Encryption Alg : %d DH Alg : %d", cipher, group);
        return Phase1Outcome{.result = Phase1Result::proposalRefused, .wantedGroup = group};
    }
    if (notify.type != AUTHENTICATION_FAILED || notify.data.empty())
        return std::nullopt;
    const uint32_t other = in.u32();
    // Without a readable address this is still a refusal, only with no gateway to go to.
    if (in.failed() || reason != REASON_REDIRECTION)
        return Phase1Outcome{.result = Phase1Result::refusedByGateway};
    vpnInformation("Recieved notification for load balancing %s", SocketAddress::ofIPv4(other).text().c_str());
    return Phase1Outcome{.result = Phase1Result::refusedByGateway, .redirectedTo = other};
}

bool isVovoraKeepAlive(const IsakmpSa& sa, const IsakmpBody& message) {
    // An MD5 hash has 16 octets and a SHA-1 hash 20, so a genuine one is never this short.
    constexpr size_t MAX_HASH_LENGTH = 15;
    const HashPayload* hash = message.payloads.empty() ? nullptr : std::get_if<HashPayload>(&message.payloads[0]);
    return sa.quirks().isVovora && hash && hash->hash.size() <= MAX_HASH_LENGTH;
}
