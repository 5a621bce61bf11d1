// Creates requests for a certificate (CSR), and self-signed certificates. The phone needs a self-signed one to send a
// request, unless it renews its certificate. The VPN also uses one, while the phone has no other certificate. After a
// failure a result is null or empty.
#pragma once

#include <string>

#include "manager/digcert/certificate.h"

using CertificateRequest = std::shared_ptr<struct X509_req_st>;

// Reads a subject like "/O=Org/CN=name", or "/" for an empty one. A backslash escapes the next character. Elements with
// an unknown type or an empty value are left out. Null: the text does not begin with "/", ends before a value or with a
// backslash, or has a value that does not suit its type, such as a country of three letters.
std::shared_ptr<X509_NAME> extractSubject(std::string_view text);

struct RequestDetails {
    std::string subject;    // as for extractSubject
    std::string challenge;  // the password for the authority; may be empty
    std::string keyUsage;   // like "digitalSignature,keyEncipherment"; may be empty
    std::string email;      // may be empty
};
CertificateRequest createCSR(const PrivateKey& key, const RequestDetails& details);  // signed with `key`

std::string fingerprint(const CertificateRequest& request);  // the hash of its public key: 40 hexadecimal digits

enum class SelfSignedLife { sixDays, unlimited };
// Makes a certificate with the request's subject and public key, and signs it with `key`, the private one.
Certificate selfSignRequest(const CertificateRequest& request, const PrivateKey& key, SelfSignedLife life);
