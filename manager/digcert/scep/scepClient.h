// The SCEP client: the authority's certificates, and one for the phone. Each call waits for one exchange.
#pragma once

#include "manager/digcert/certificateRequest.h"
#include "manager/digcert/scep/scepTransport.h"

// In the order of the reply; empty on failure.
Certificates getca(const ScepServer& server, const std::string& caIdentifier);
Certificates getNextCACert(const ScepServer& server, const std::string& caIdentifier);
Certificates getCACertChain(const ScepServer& server, const std::string& caIdentifier);
std::optional<HttpReply> getCACaps(const ScepServer& server);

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

enum class EnrollStatus { issued, pending, failed, noAnswer };  // the last: none that makes sense

struct DCEnrollResult {
    EnrollStatus status = EnrollStatus::failed;
    PrivateKey key;
    Certificate certificate;
};

DCEnrollResult enroll(const DCEnrollRequest& request);
Certificate getCert(const DCEnrollRequest& request, const std::string& serial);  // one that was issued before
