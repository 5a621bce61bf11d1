// The client of SCEP, by which the phone gets a certificate of its own from a certification authority. Each function
// sends one request and waits for the reply, for three minutes at most. The phone uses only getca() and enroll().
#pragma once

#include "manager/digcert/certificateRequest.h"
#include "manager/digcert/scep/scepTransport.h"

// --- The certificates of the authority ---
// They come in the order in which the reply has them. Empty: failure. `caIdentifier` is the authority's name at the
// server, and may be empty.

// The present ones.
Certificates getca(const ScepServer& server, const std::string& caIdentifier);
// Those that will replace the present ones.
Certificates getNextCACert(const ScepServer& server, const std::string& caIdentifier);
// The present ones with their issuers.
Certificates getCACertChain(const ScepServer& server, const std::string& caIdentifier);

// The capabilities of the authority, as it sends them. None: failure.
std::optional<HttpReply> getCACaps(const ScepServer& server);

struct DCEnrollRequest {
    ScepServer server;
    RequestDetails details;
    PrivateKey key;         // null: a new key is created
    Certificate authority;  // the one that signs the replies
    Certificate recipient;  // the request is encrypted for this one; null: for `authority`
    Certificate signer;     // the certificate to renew, which belongs to `key`; null: a self-signed one is made
    bool polls = false;     // true: asks what has become of an earlier request with this key and subject
    bool fipsMode = false;  // true: the request is encrypted with triple DES; false: with DES
};

enum class EnrollStatus {
    issued,
    pending,   // somebody has to approve the request first: ask again later
    failed,    // the authority has refused, the request cannot be made, or the certificate cannot be used
    noAnswer,  // no reply has come, or it makes no sense; also if the request cannot be sent
};

struct DCEnrollResult {
    EnrollStatus status = EnrollStatus::failed;
    PrivateKey key;           // with `issued` and `pending`: that of the request
    Certificate certificate;  // with `issued`
};

DCEnrollResult enroll(const DCEnrollRequest& request);  // requests a certificate; a new key takes many seconds more
// Gets a certificate that the authority has issued before, by its serial number like "01:A3:FF". Null: failure.
Certificate getCert(const DCEnrollRequest& request, const std::string& serial);
