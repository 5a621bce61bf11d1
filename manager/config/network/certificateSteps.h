// The steps of the start that concern certificates.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult loadCertificates();  // from the flash

// Asks the OCSP responder whether the certificates of the 802.1X server have been revoked; before the phone had an
// address it could not ask. If they are refused, the phone leaves the network. If the responder does not answer, it
// also leaves, but tries again: after a power failure the responder may start later than the phone.
NetSetupResult checkDot1xServer();

NetSetupResult fetchTrustedCertificates();  // those of TRUSTCERTS; does nothing until the settings have arrived
NetSetupResult getOwnCertificate();         // from the file that PKCS12URL names; without one, by enrolment (SCEP)
// Installs the certificates with which the maker's service staff log in at the phones of this site. Does nothing until
// the settings have arrived.
NetSetupResult getSiteCertificates();

// --- Steps of the start itself, after the network is set up ---
void startOcspService();        // from now on checks server certificates for another process of the phone
void startCertificateChecks();  // checks all certificates in use again, from now on and regularly
