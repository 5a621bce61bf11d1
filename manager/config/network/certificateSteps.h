// The steps of the start that concern certificates.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult loadCertificates();
NetSetupResult checkDot1xServer();  // whether its certificates have been revoked: the phone could not ask before
NetSetupResult fetchTrustedCertificates();  // only after settings that have come whole
NetSetupResult getOwnCertificate();         // from a file, or else by enrolment
NetSetupResult getSiteCertificates();

void startOcspService();
void startCertificateChecks();
