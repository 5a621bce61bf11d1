// The certificate and private key by which the phone proves itself to a gateway.
#pragma once

#include "manager/digcert/certificate.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

struct PhoneCredential {
    PrivateKey key;
    Certificate certificate;
};

// Returns the device certificate. A phone without one makes a key and a self-signed certificate, and keeps them for
// IKE; making them takes long. None: an error of the file system or of OpenSSL.
std::optional<PhoneCredential> phoneCredential();

std::optional<Octets> pki_get_my_subject_der();  // the subject of that certificate, for an IkeIdentity of type derName

std::optional<Octets> signWith(const PhoneCredential& credential, OctetView hash);
