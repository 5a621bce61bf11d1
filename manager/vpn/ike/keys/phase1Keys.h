// Derives the keys of phase 1 (RFC 2409, section 5 and appendix B).
#pragma once

#include "manager/vpn/ike/keys/prf.h"
#include "manager/vpn/ike/message/isakmpMessage.h"

// The input of the key derivation.
struct Phase1Secrets {
    Cookie initiatorCookie{};
    Cookie responderCookie{};
    Octets initiatorNonce;
    Octets responderNonce;
    Octets initiatorPublic;
    Octets responderPublic;
    // The caller of phase1Keys() clears both secrets afterwards.
    SecretOctets sharedSecret;  // of Diffie-Hellman
    SecretOctets preSharedKey;
};

struct Phase1Keys {
    Phase1Proposal agreed;
    SecretOctets skeyid;     // SKEYID, for HASH_I and HASH_R
    SecretOctets skeyidD;    // SKEYID_d, for the keys of the IPsec SAs
    SecretOctets skeyidA;    // SKEYID_a, authenticates later messages
    SecretOctets cipherKey;  // derived from SKEYID_e, encrypts the messages
    Octets iv;  // for the next encrypted message of phase 1, whose `nextIv` then replaces it (payloadCipher.h)
};

bool usesPreSharedKey(IkeAuthentication authentication);
bool usesXauth(IkeAuthentication authentication);  // if false, XAUTH may still follow: see IkeTunnel::xauthFollows
bool needsPhoneCertificate(IkeAuthentication authentication);  // false for hybrid: only the gateway has one

// Returns std::nullopt if OpenSSL fails or the secrets only yield weak DES keys.
std::optional<Phase1Keys> phase1Keys(const Phase1Proposal& agreed, IkeAuthentication authentication,
                                     const Phase1Secrets& secrets);

// Returns the IV for the first message of an exchange after phase 1.
Octets exchangeIv(const Phase1Keys& keys, uint32_t messageId);

// Returns the first eight consecutive octets that are not a weak DES key, with odd parity, or std::nullopt if there are
// none. Never uses the last octet of `material`.
std::optional<SecretOctets> ike_des_pick_key(OctetView material);
