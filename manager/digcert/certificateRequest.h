// Creates certificate requests (CSRs) and self-signed certificates. The phone signs a request with a self-signed
// certificate unless it renews its certificate. The VPN also uses one while the phone has no other certificate.
// Functions return nullptr or an empty string on failure.
#pragma once

#include <string>

#include "manager/digcert/certificate.h"

using CertificateRequest = std::shared_ptr<struct X509_req_st>;

// Parses a subject like "/O=Org/CN=name", or "/" for an empty one. A backslash escapes the next character. Elements
// with an unknown type or an empty value are skipped. Returns nullptr if the text does not begin with "/", ends before
// a value or with a backslash, or has a value that does not suit its type, such as a country of three letters.
std::shared_ptr<X509_NAME> extractSubject(std::string_view text);

struct RequestDetails {
    std::string subject;    // as for extractSubject
    std::string challenge;  // the password for the authority; may be empty
    std::string keyUsage;   // like "digitalSignature,keyEncipherment"; may be empty
    std::string email;      // may be empty
};
CertificateRequest createCSR(const PrivateKey& key, const RequestDetails& details);  // signed with `key`

std::string fingerprint(const CertificateRequest& request);  // SHA-1 of its public key: 40 hexadecimal digits

enum class SelfSignedValidity { sixDays, unlimited };
// Creates a certificate with the request's subject and public key, signed with `key`, the private key of the request.
Certificate selfSignRequest(const CertificateRequest& request, const PrivateKey& key, SelfSignedValidity validity);
