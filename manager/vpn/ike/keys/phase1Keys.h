// The keys that follow from phase 1 (RFC 2409, section 5 and appendix B).
#pragma once

#include "manager/vpn/ike/keys/prf.h"
#include "manager/vpn/ike/message/isakmpMessage.h"

// What both ends have put in.
struct Phase1Secrets {
    Cookie initiatorCookie{};
    Cookie responderCookie{};
    Octets initiatorNonce;
    Octets responderNonce;
    Octets initiatorPublic;
    Octets responderPublic;
    SecretOctets sharedSecret;  // this and the next are gone when there are keys
    SecretOctets preSharedKey;
};

struct Phase1Keys {
    Phase1Offer agreed;
    SecretOctets skeyid;     // proves who the two ends are
    SecretOctets skeyidD;    // the keys of SAs follow from it
    SecretOctets skeyidA;    // proves the messages that come after
    SecretOctets cipherKey;  // for the messages
    Octets iv;               // of the first encrypted one
};

bool usesSharedSecret(IkeAuthentication authentication);
bool usesXauth(IkeAuthentication authentication);
bool needsPhoneCertificate(IkeAuthentication authentication);  // hybrid needs only that of the gateway

std::optional<Phase1Keys> phase1Keys(const Phase1Offer& agreed, IkeAuthentication authentication,
                                     const Phase1Secrets& secrets);

// The IV of an exchange under phase 1, from the last encrypted block of phase 1.
Octets exchangeIv(const Phase1Keys& keys, OctetView phase1Iv, uint32_t messageId);

// The first eight octets in a row that make no weak key for DES, with odd parity. None when there are none.
std::optional<SecretOctets> ike_des_pick_key(OctetView material);
