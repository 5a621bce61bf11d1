// Stores the pending SCEP requests, so that the phone can poll for them after a restart. Only for the task
// "tCertManager", and for network set-up to delete all of them.
#pragma once

#include <string>

#include "manager/digcert/certificate.h"

struct PendingCertRequest {
    PrivateKey key;
    std::string url;
    std::string proxy;
    std::string subject;
    std::string caIdentifier;  // selects the CA on the server
    std::string keyUsage;      // such as "digitalSignature,keyEncipherment"
    bool renews = false;       // renews the current certificate instead of requesting a new one
};
using PendingRequests = std::vector<PendingCertRequest>;

PendingRequests retrieve_pendreqs();
bool store_pendreqs(const PendingRequests& requests);  // replaces all; returns false if they cannot be written

// Does nothing if a request with the same server, subject and key is already stored. Returns false if two others are
// stored, or if the request cannot be written.
bool add_pendreq(const PendingCertRequest& request);
void del_pendreq(const PendingCertRequest& request);  // deletes the one with the same server, subject and key
