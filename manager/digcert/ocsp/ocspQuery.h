// Encodes an OCSP request (RFC 2560), which asks whether a certificate has been revoked, and evaluates the response.
#pragma once

#include <string>
#include <string_view>

#include "manager/digcert/certificate.h"

struct ocsp_request_st;
struct ocsp_cert_id_st;

// The numbers are those of OpenSSL's verification errors, so that a TLS callback can pass them on.
enum OcspResult {
    OCSP_ACCEPTED = 0,       // the certificate is good. ocsp_verify(): or need not be checked
    OCSP_REVOKED = 23,       // the certificate has been revoked
    OCSP_CHECK_FAILED = 50,  // evaluate(): the response is not trusted. ocsp_verify(): there is no responder to ask
    OCSP_UNKNOWN = 55,       // there is no usable response, or the responder does not know the certificate
};

// Who may sign a response:
// - one of `responders`
// - the certificate's issuer, or a responder to which the issuer has delegated the signing; the signer's certificate
//   chain must lead to one of `authorities`
struct OcspTrust {
    Certificates authorities;
    Certificates responders;
};

class OcspQuery {
public:
    // A nonce is a random number that the response must repeat, which proves that it is no replay.
    OcspQuery(const X509* certificate, const X509* issuer, bool withNonce);

    std::string encoded() const;  // the request in DER; empty on failure
    OcspResult evaluate(std::string_view response, const OcspTrust& trust) const;

private:
    std::shared_ptr<ocsp_request_st> m_request;
    ocsp_cert_id_st* m_id = nullptr;  // belongs to m_request
    const bool m_withNonce;
};
