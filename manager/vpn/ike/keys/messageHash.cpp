/*
 * Computes the keyed hashes with SKEYID_a, so phase 1 must have derived its keys before. The
 * sender puts the hash in front of the payloads, and the receiver computes it again over the
 * octets after the first payload. An empty nonce adds nothing to the input.
 */
#include "manager/vpn/ike/keys/messageHash.h"

#include "manager/vpn/ike/message/isakmpWriter.h"
#include "platform/octets/octetWriter.h"

namespace {
Octets hashOf(const Phase1Keys& keys, uint32_t messageId, OctetView nonce, OctetView rest) {
    return prf(keys.agreed.hash, keys.skeyidA, {OctetWriter().u32(messageId).take(), nonce, rest});
}
}  // namespace

Payloads withHash(const Phase1Keys& keys, uint32_t messageId, Payloads payloads, OctetView nonce) {
    // The hash is computed before insert() runs, so it does not cover itself.
    payloads.insert(payloads.begin(), HashPayload{hashOf(keys, messageId, nonce, bodyOctets(payloads))});
    return payloads;
}

bool isAuthenticated(const Phase1Keys& keys, uint32_t messageId, const IsakmpBody& message, OctetView nonce) {
    // The hash must come first, because `afterFirst` leaves out just the first payload.
    const HashPayload* hash = message.payloads.empty() ? nullptr : std::get_if<HashPayload>(&message.payloads[0]);
    return hash && sameSecret(hash->hash, hashOf(keys, messageId, nonce, message.afterFirst));
}

Octets thirdQuickModeHash(const Phase1Keys& keys, uint32_t messageId, OctetView initiatorNonce,
                          OctetView responderNonce) {
    const uint8_t zero = 0;
    return prf(keys.agreed.hash, keys.skeyidA,
               {{&zero, 1}, OctetWriter().u32(messageId).take(), initiatorNonce, responderNonce});
}
