// One question to an OCSP responder (RFC 2560), and what its answer is worth.
#pragma once

#include <string>
#include <string_view>

#include "manager/digcert/certificate.h"

struct ocsp_request_st;
struct ocsp_cert_id_st;

// The numbers are those of OpenSSL's verification errors, so that a TLS callback can pass them on.
enum OcspResult { OCSP_ACCEPTED = 0, OCSP_REVOKED = 23, OCSP_CHECK_FAILED = 50, OCSP_UNKNOWN = 55 };

struct OcspTrust {
    Certificates authorities;  // a responder's certificate must lead to one of these,
    Certificates responders;   // or be one of these
};

class OcspQuery {
public:
    OcspQuery(const X509* certificate, const X509* issuer, bool withNonce);

    std::string encoded() const;  // empty on failure
    OcspResult judge(std::string_view response, const OcspTrust& trust) const;

private:
    std::shared_ptr<ocsp_request_st> m_request;
    ocsp_cert_id_st* m_id = nullptr;  // within the request
    const bool m_withNonce;
};
