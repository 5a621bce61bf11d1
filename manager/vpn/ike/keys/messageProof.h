// After phase 1 a hash at the head of each message proves that it comes from the other end (RFC 2409, section 5.5).
#pragma once

#include "manager/vpn/ike/keys/phase1Keys.h"

// The message with its proof. The nonce is that of the initiator, in the answer of quick mode alone.
Payloads withProof(const Phase1Keys& keys, uint32_t messageId, Payloads payloads, OctetView nonce = {});
bool isProven(const Phase1Keys& keys, uint32_t messageId, const IsakmpBody& message, OctetView nonce = {});

Octets lastQuickModeProof(const Phase1Keys& keys, uint32_t messageId, OctetView initiatorNonce,
                          OctetView responderNonce);
