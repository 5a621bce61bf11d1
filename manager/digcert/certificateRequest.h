// A request for a certificate, and the self-signed one that stands in until it is granted. Null or empty on failure.
#pragma once

#include <string>

#include "manager/digcert/certificate.h"

using CertificateRequest = std::shared_ptr<struct X509_req_st>;

// "/O=Org/CN=name"; a backslash takes the next character as it is. Unknown types and empty values are left out.
std::shared_ptr<X509_NAME> extractSubject(std::string_view text);

struct RequestDetails {
    std::string subject;
    std::string challenge;  // these three may be empty
    std::string keyUsage;   // "digitalSignature,keyEncipherment"
    std::string email;
};
CertificateRequest createCSR(const PrivateKey& key, const RequestDetails& details);

std::string fingerprint(const CertificateRequest& request);  // of its public key: 40 hexadecimal digits
Certificate selfSignRequest(const CertificateRequest& request, const PrivateKey& key);
