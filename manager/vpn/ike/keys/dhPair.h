// A Diffie-Hellman key pair of the phone.
#pragma once

#include "manager/encryption/dhGroup.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

class DhPair {
public:
    // Returns std::nullopt if IKE's group number is not supported or OpenSSL fails.
    static std::optional<DhPair> create(unsigned group);

    const Octets& publicValue() const { return m_public; }  // padded to the length of the group's prime p

    // Also padded. Returns std::nullopt if the peer's value is not in the range from 2 to p - 2, or if OpenSSL fails.
    std::optional<SecretOctets> sharedSecret(OctetView otherPublicValue) const;

private:
    DhPair(DhGroup group, BigNumber secret, Octets publicValue)
        : m_group(group), m_secret(std::move(secret)), m_public(std::move(publicValue)) {}

    DhGroup m_group;
    BigNumber m_secret;
    Octets m_public;
};
