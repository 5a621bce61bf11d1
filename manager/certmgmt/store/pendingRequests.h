// Stores the certificate requests that a SCEP server has left pending, so that the phone can ask for them after a
// restart. Only the task "tCertManager" may call, and network set-up to delete all of them.
#pragma once

#include <string>

#include "manager/digcert/certificate.h"

struct PendingCertRequest {
    PrivateKey key;
    std::string url;
    std::string proxy;
    std::string subject;
    std::string caIdentifier;  // names the authority to the server
    std::string keyUsage;      // such as "digitalSignature,keyEncipherment"
    bool renews = false;       // true: renews the present certificate; false: asks for a new one
};
using PendingRequests = std::vector<PendingCertRequest>;

PendingRequests retrieve_pendreqs();
bool store_pendreqs(const PendingRequests& requests);  // replaces all; false: cannot be written

// Changes nothing if a request with the same server, subject and key is stored already. False: two others are stored,
// or the request cannot be written.
bool add_pendreq(const PendingCertRequest& request);
void del_pendreq(const PendingCertRequest& request);  // deletes the one with the same server, subject and key
