// The steps of startup for certificates. NetSetupResult is explained in networkSetup.h. All except checkDot1xServer()
// return `done`.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult loadCertificates();  // from flash

// If OCSP_ENABLED is 1, asks the OCSP responder whether the certificates of the 802.1X server have been revoked. The
// phone needs an address for this, so it can only check the certificates after the authentication.
// - If a certificate has been revoked, stops 802.1X and ends network setup.
// - If there is no valid response, stops 802.1X and starts network setup again: after a power failure the responder
//   may start later than the phone. If OCSP_ACCEPT_UNK is 1, a missing response is ignored.
NetSetupResult checkDot1xServer();

// Downloads the files named by TRUSTCERTS and OCSP_TRUSTCERTS. Does nothing until the settings have arrived
// (upgradeAdaptor.h).
NetSetupResult fetchTrustedCertificates();
// Gets the phone's certificate from the file named by PKCS12URL. Without the file or the user's password for it, the
// phone enrols for a certificate at MYCERTURL by SCEP. If that is empty, the phone has no certificate.
NetSetupResult getOwnCertificate();
// Installs the certificates with which the manufacturer's service staff log in to the phones of this site. Does nothing
// until the settings have arrived.
NetSetupResult getSiteCertificates();

// --- Steps after network setup ---
// If OCSP_ENABLED is 1, starts to check server certificates for another process of the phone.
void startOcspService();
// Starts to check regularly whether the server certificates of open connections are still valid, and whether the
// phone's own certificates are about to expire.
void startCertificateChecks();
