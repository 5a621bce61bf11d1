// The steps of the start that concern certificates. Their results are explained in networkSetup.h. Only
// checkDot1xServer() can answer anything but `done`.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult loadCertificates();  // from the flash

// With OCSP_ENABLED 1, asks the OCSP responder whether the certificates of the 802.1X server have been revoked; before
// the phone had an address it could not ask. If one has been revoked, the phone leaves the network, and set-up ends. If
// the check fails, the phone also leaves, but tries again: after a power failure the responder may start later than the
// phone. With OCSP_ACCEPT_UNK 1, a silent responder is no failure.
NetSetupResult checkDot1xServer();

// Fetches the files that TRUSTCERTS and OCSP_TRUSTCERTS name. Does nothing until the settings have arrived.
NetSetupResult fetchTrustedCertificates();
// Gets the phone's certificate from the file that PKCS12URL names. Without a file, or without the user's password
// for it, the phone enrols for a certificate at MYCERTURL (SCEP). If MYCERTURL is empty, the phone then has none.
NetSetupResult getOwnCertificate();
// Installs the certificates with which the maker's service staff log in at the phones of this site. Does nothing until
// the settings have arrived.
NetSetupResult getSiteCertificates();

// --- Steps of the start itself, after the network is set up ---
// With OCSP_ENABLED 1, from now on checks server certificates for another process of the phone.
void startOcspService();
// From now on checks regularly whether the servers' certificates of open connections are still valid, and whether the
// phone's certificates are about to run out.
void startCertificateChecks();
