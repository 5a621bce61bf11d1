#include "manager/vpn/ike/exchanges/vovora.h"

#include "platform/octets/octetWriter.h"

Payloads vovoraVendorIds(const IsakmpSa& sa) {
    if (!sa.habits().isVovora)
        return {};
    Payloads ids{VendorIdPayload{OctetWriter().text("BNEC").zeros(4).take()}};
    if (sa.natOffers.onSamePort) {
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
