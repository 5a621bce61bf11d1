// The keys that follow from phase 1 (RFC 2409, section 5 and appendix B).
#pragma once

#include "manager/vpn/ike/keys/prf.h"
#include "manager/vpn/ike/message/isakmpMessage.h"

// What the keys are made from.
struct Phase1Secrets {
    Cookie initiatorCookie{};
    Cookie responderCookie{};
    Octets initiatorNonce;
    Octets responderNonce;
    Octets initiatorPublic;
    Octets responderPublic;
    // The caller of phase1Keys() empties both secrets afterwards, since nothing needs them any more.
    SecretOctets sharedSecret;  // of Diffie-Hellman
    SecretOctets preSharedKey;  // that phone and gateway have in their settings
};

struct Phase1Keys {
    Phase1Proposal agreed;
    SecretOctets skeyid;     // for the hashes by which both ends prove who they are
    SecretOctets skeyidD;    // for the keys of the traffic
    SecretOctets skeyidA;    // for the hashes of later messages
    SecretOctets cipherKey;  // encrypts the messages
    Octets iv;  // for the next encrypted message of phase 1, whose `nextIv` then replaces it (payloadCipher.h)
};

bool usesPreSharedKey(IkeAuthentication authentication);
// True: the gateway asks for the user's name and password. False: it does so only with IkeTunnel::userFollows.
bool usesXauth(IkeAuthentication authentication);
bool needsPhoneCertificate(IkeAuthentication authentication);  // false for hybrid: only the gateway has one

// `authentication` is that of the tunnel, which `agreed` does not contain. None: OpenSSL has failed, or the secrets
// make no usable DES key.
std::optional<Phase1Keys> phase1Keys(const Phase1Proposal& agreed, IkeAuthentication authentication,
                                     const Phase1Secrets& secrets);

// The IV for the first message of an exchange after phase 1, made from `keys.iv`.
Octets exchangeIv(const Phase1Keys& keys, uint32_t messageId);

// Returns the first eight successive octets that make no weak DES key, with odd parity. Never uses the last octet of
// `material`. None: there are no such eight octets.
std::optional<SecretOctets> ike_des_pick_key(OctetView material);
