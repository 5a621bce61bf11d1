// The hash at the head of each message after phase 1, which proves that the other end has sent it (RFC 2409,
// section 5.5).
#pragma once

#include "manager/vpn/ike/keys/phase1Keys.h"

// `withProof` puts the hash before the payloads, `isAuthenticated` checks it. For the second message of quick mode,
// `nonce` is that of the first message; otherwise it is empty.
Payloads withProof(const Phase1Keys& keys, uint32_t messageId, Payloads payloads, OctetView nonce = {});
bool isAuthenticated(const Phase1Keys& keys, uint32_t messageId, const IsakmpBody& message, OctetView nonce = {});

// The third message of quick mode has only this hash.
Octets lastQuickModeProof(const Phase1Keys& keys, uint32_t messageId, OctetView initiatorNonce,
                          OctetView responderNonce);
