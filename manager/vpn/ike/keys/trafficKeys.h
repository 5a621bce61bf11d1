// Makes the keys for the traffic from those of phase 1 and the secrets of quick mode (RFC 2409, section 5.5).
#pragma once

#include "manager/vpn/ike/ipsecSas.h"
#include "manager/vpn/ike/keys/phase1Keys.h"
#include "manager/vpn/ike/proposals/phase2Proposal.h"

struct QuickModeSecrets {
    Octets initiatorNonce;
    Octets responderNonce;
    SecretOctets sharedSecret;  // of quick mode's own Diffie-Hellman exchange; empty if there was none
};

// The SA for one protocol in one direction. `spi` is the gateway's for packets to the gateway, and the phone's for
// packets to the phone. None: OpenSSL has failed, or the secrets make no usable DES key.
std::optional<IpsecSa> saWithKeys(const Phase1Keys& keys, const QuickModeSecrets& secrets, const AgreedPhase2& agreed,
                                  IpsecProtocol protocol, uint32_t spi);
