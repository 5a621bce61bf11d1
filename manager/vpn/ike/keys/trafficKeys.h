// Derives the keys of the IPsec SAs (KEYMAT; RFC 2409, section 5.5).
#pragma once

#include "manager/vpn/ike/ipsecSas.h"
#include "manager/vpn/ike/keys/phase1Keys.h"
#include "manager/vpn/ike/proposals/phase2Proposal.h"

struct QuickModeSecrets {
    Octets initiatorNonce;
    Octets responderNonce;
    SecretOctets sharedSecret;  // of Diffie-Hellman; empty without perfect forward secrecy
};

// Returns the SA for one protocol in one direction. `spi` is the one that the receiver of the packets has chosen.
// Returns std::nullopt if OpenSSL fails or the secrets only yield weak DES keys.
std::optional<IpsecSa> saWithKeys(const Phase1Keys& keys, const QuickModeSecrets& secrets, const AgreedPhase2& agreed,
                                  IpsecProtocol protocol, uint32_t spi);
