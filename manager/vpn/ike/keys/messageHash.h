// The HASH payload that authenticates each message after phase 1 (RFC 2409, sections 5.5 and 5.7).
#pragma once

#include "manager/vpn/ike/keys/phase1Keys.h"

// withHash() prepends the hash to the payloads, isAuthenticated() checks it. `nonce` is the initiator's nonce for the
// second message of quick mode (HASH(2)), and otherwise empty.
Payloads withHash(const Phase1Keys& keys, uint32_t messageId, Payloads payloads, OctetView nonce = {});
bool isAuthenticated(const Phase1Keys& keys, uint32_t messageId, const IsakmpBody& message, OctetView nonce = {});

// HASH(3), the only payload in the third message of quick mode.
Octets thirdQuickModeHash(const Phase1Keys& keys, uint32_t messageId, OctetView initiatorNonce,
                          OctetView responderNonce);
