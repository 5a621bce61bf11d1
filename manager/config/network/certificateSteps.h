// The steps of the start that concern certificates.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult loadCertificates();
// Whether its certificates have been revoked: the phone could not ask before. After a power cut the responder may be
// there later than the phone, which then leaves the network and tries again.
NetSetupResult checkDot1xServer();
NetSetupResult fetchTrustedCertificates();  // only after settings that have come whole
NetSetupResult getOwnCertificate();         // from a file, or else by enrolment
NetSetupResult getSiteCertificates();

void startOcspService();
void startCertificateChecks();
