// The enrolment requests that a server has left pending, kept over a restart. For the certificate manager's task alone.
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
    bool renews = false;
};
using PendingRequests = std::vector<PendingCertRequest>;

PendingRequests retrieve_pendreqs();
bool store_pendreqs(const PendingRequests& requests);

bool add_pendreq(const PendingCertRequest& request);  // true also when it is there already; there is room for two
void del_pendreq(const PendingCertRequest& request);
