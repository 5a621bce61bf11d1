// The phone's half of a Diffie-Hellman exchange.
#pragma once

#include "manager/encryption/dhGroup.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

class DhPair {
public:
    static std::optional<DhPair> create(unsigned group);

    const Octets& publicValue() const { return m_public; }  // as long as the group's prime, as is the secret

    // None when the other's value is not a number between 2 and the prime less 2.
    std::optional<SecretOctets> sharedSecret(OctetView otherPublicValue) const;

private:
    DhPair(DhGroup group, BigNumber secret, Octets publicValue)
        : m_group(group), m_secret(std::move(secret)), m_public(std::move(publicValue)) {}

    DhGroup m_group;
    BigNumber m_secret;
    Octets m_public;
};
