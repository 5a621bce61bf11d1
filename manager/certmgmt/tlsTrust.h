// What every TLS connection of the phone takes from the settings and the certificate store.
#pragma once

#include "platform/network/tlsOptions.h"

// Versions as the settings say; the trusted certificates and the phone's own; and as the verdict that of OpenSSL, but
// for dates while the clock is not set. Revocation and the server's name are for the user to add.
TlsOptions phoneTlsOptions();
TlsOptions withRevocation(TlsOptions options);  // asks by OCSP about each certificate, but for the maker's own

bool cmt_add_trustcerts_to_ctx(SSL_CTX* context);
bool addDeviceCertificate(SSL_CTX* context);  // false also when the phone has none

bool isDateError(int verificationError);

// Within a verification callback: asks about the certificate in turn. True when it is refused, which is logged and
// becomes the error of the check. Whoever needs no consent is refused only when revoked.
bool refusedByOcsp(X509_STORE_CTX* check, bool needsConsent = true);
