// The phone's private and public value in a Diffie-Hellman exchange.
#pragma once

#include "manager/encryption/dhGroup.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

class DhPair {
public:
    static std::optional<DhPair> create(unsigned group);  // by IKE's number; none: an unknown group, or OpenSSL failed

    const Octets& publicValue() const { return m_public; }  // as long as the group's prime

    // Also as long as the prime. None: the other end's value is not between 2 and the prime less 2, or OpenSSL failed.
    std::optional<SecretOctets> sharedSecret(OctetView otherPublicValue) const;

private:
    DhPair(DhGroup group, BigNumber secret, Octets publicValue)
        : m_group(group), m_secret(std::move(secret)), m_public(std::move(publicValue)) {}

    DhGroup m_group;
    BigNumber m_secret;
    Octets m_public;
};
