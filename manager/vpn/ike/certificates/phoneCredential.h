// The certificate and private key by which the phone authenticates to gateways.
#pragma once

#include "manager/digcert/certificate.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

struct PhoneCredential {
    PrivateKey key;
    Certificate certificate;
};

// Returns the device certificate and its key. If there is none, the first call generates a key and a self-signed
// certificate, which takes a while, and stores both in flash. Returns std::nullopt if OpenSSL fails.
std::optional<PhoneCredential> phoneCredential();

std::optional<Octets> pki_get_my_subject_der();  // the subject of phoneCredential(), for an IkeIdentity of type derName

// Signs `hash` as it is, without hashing it again. Returns std::nullopt if OpenSSL fails or the key is not an RSA key.
std::optional<Octets> signWith(const PhoneCredential& credential, OctetView hash);
