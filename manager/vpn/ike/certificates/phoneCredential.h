// With what the phone proves itself to a gateway: its certificate and the key to it.
#pragma once

#include "manager/digcert/certificate.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

struct PhoneCredential {
    PrivateKey key;
    Certificate certificate;
};

// The device certificate. A phone without one makes a key and a self-signed certificate for IKE alone and keeps them;
// that takes a phone long. None: the file system or OpenSSL failed.
std::optional<PhoneCredential> phoneCredential();

std::optional<Octets> pki_get_my_subject_der();  // the name in it, as an identity of the type derName

std::optional<Octets> signWith(const PhoneCredential& credential, OctetView hash);
