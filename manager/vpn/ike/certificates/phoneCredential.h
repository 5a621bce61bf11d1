// The certificate and private key by which the phone proves itself to a gateway.
#pragma once

#include "manager/digcert/certificate.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

struct PhoneCredential {
    PrivateKey key;
    Certificate certificate;
};

// Returns the phone's device certificate. For a phone without one, the first call makes a key and a self-signed
// certificate, which takes long, and stores both on the flash for later calls. None: OpenSSL has failed.
std::optional<PhoneCredential> phoneCredential();

std::optional<Octets> pki_get_my_subject_der();  // the subject of phoneCredential(), for an IkeIdentity of type derName

// Signs `hash` itself, not its hash. None: OpenSSL has failed, or the key is not RSA.
std::optional<Octets> signWith(const PhoneCredential& credential, OctetView hash);
