// The keys for the traffic, from those of phase 1 and what quick mode adds (RFC 2409, section 5.5).
#pragma once

#include "manager/vpn/ike/ipsecSas.h"
#include "manager/vpn/ike/keys/phase1Keys.h"
#include "manager/vpn/ike/proposals/phase2Proposal.h"

struct QuickModeSecrets {
    Octets initiatorNonce;
    Octets responderNonce;
    SecretOctets sharedSecret;  // empty without an exchange of its own
};

// One protocol of what was agreed on, with its keys. They follow from the SPI, so each direction has others.
std::optional<IpsecSa> keyedSa(const Phase1Keys& keys, const QuickModeSecrets& secrets, const AgreedPhase2& agreed,
                               IpsecProtocol protocol, uint32_t spi);
