// The SCEP client, with which the phone gets its certificate from a certification authority. Each function sends one
// request and blocks until the reply has arrived, for at most three minutes. The phone uses only getca() and enroll().
#pragma once

#include "manager/digcert/certificateRequest.h"
#include "manager/digcert/scep/scepTransport.h"

// --- The certificates of the authority ---
// In the order of the reply; empty on failure. `caIdentifier` is the authority's name at the server, and may be empty.

// The current ones.
Certificates getca(const ScepServer& server, const std::string& caIdentifier);
// Those that will replace the current ones.
Certificates getNextCACert(const ScepServer& server, const std::string& caIdentifier);
// The current ones with their issuers.
Certificates getCACertChain(const ScepServer& server, const std::string& caIdentifier);

// Returns the capabilities of the authority as it sends them, or std::nullopt on failure.
std::optional<HttpReply> getCACaps(const ScepServer& server);

struct DCEnrollRequest {
    ScepServer server;
    RequestDetails details;
    PrivateKey key;         // nullptr to create a new key
    Certificate authority;  // signs the replies
    Certificate recipient;  // the request is encrypted for it; nullptr for `authority`
    Certificate signer;     // the certificate to renew, which belongs to `key`; nullptr to create a self-signed one
    bool polls = false;     // asks for the status of an earlier request with this key and subject
    bool fipsMode = false;  // encrypts the request with triple DES instead of DES
};

enum class EnrollStatus {
    issued,
    pending,   // the request needs manual approval: poll again later
    failed,    // the authority has refused, the request cannot be created, or the certificate cannot be used
    noAnswer,  // the request could not be sent, or no valid reply has arrived
};

struct DCEnrollResult {
    EnrollStatus status = EnrollStatus::failed;
    PrivateKey key;           // the key of the request, if `issued` or `pending`
    Certificate certificate;  // if `issued`
};

// Requests a certificate. Creating a new key takes many more seconds.
DCEnrollResult enroll(const DCEnrollRequest& request);
// Fetches a certificate that the authority has already issued, by a serial number like "01:A3:FF". Returns nullptr on
// failure.
Certificate getCert(const DCEnrollRequest& request, const std::string& serial);
