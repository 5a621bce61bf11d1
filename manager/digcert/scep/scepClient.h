// The SCEP client: the authority's certificates, and one for the phone. Each call waits for one exchange.
#pragma once

#include "manager/digcert/certificateRequest.h"
#include "manager/digcert/scep/scepTransport.h"

// In the order of the reply; empty on failure.
Certificates getca(const ScepServer& server, const std::string& caIdentifier);

struct DCEnrollRequest {
    ScepServer server;
    RequestDetails details;
    PrivateKey key;         // none: a new one
    Certificate authority;  // signs the replies
    Certificate recipient;  // of the requests; none: the authority
    Certificate signer;     // the one to renew; none: a self-signed one
    bool polls = false;     // asks after a request that was left pending
    bool fipsMode = false;
};

enum class EnrollStatus { issued, pending, failed };

struct DCEnrollResult {
    EnrollStatus status = EnrollStatus::failed;
    PrivateKey key;
    Certificate certificate;
};

DCEnrollResult enroll(const DCEnrollRequest& request);
