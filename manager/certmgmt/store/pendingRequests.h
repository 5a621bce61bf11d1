// Stores the certificate requests that a SCEP server has left pending, so that the phone can ask for them after a
// restart. Only the task "tCertManager" may call.
#pragma once

#include <string>

#include "manager/digcert/certificate.h"

struct PendingCertRequest {
    PrivateKey key;
    std::string url;
    std::string proxy;
    std::string subject;
    std::string caIdentifier;
    std::string keyUsage;
    bool renews = false;  // true: renews the present certificate; false: asks for a first one
};
using PendingRequests = std::vector<PendingCertRequest>;

PendingRequests retrieve_pendreqs();
bool store_pendreqs(const PendingRequests& requests);  // replaces all; false: cannot be written

bool add_pendreq(const PendingCertRequest& request);  // false: two others are stored already, or it cannot be written
void del_pendreq(const PendingCertRequest& request);  // deletes the one with the same server, subject and key
