// Asks OCSP responders whether certificates have been revoked: the responder in the settings, and the one that the
// certificate names. Thread-safe; the calls block until a responder replies.
#pragma once

#include "manager/digcert/ocsp/ocspQuery.h"
#include "platform/tasks/deadline.h"

// Asks each responder once, until one knows the certificate's status or `deadline` has passed. Returns OCSP_ACCEPTED
// without asking if OCSP_ENABLED is 0, `issuer` is null, or the certificate is self-issued. Other results than
// OCSP_ACCEPTED and OCSP_REVOKED are:
// - OCSP_UNKNOWN: no responder knows the status. If OCSP_ACCEPT_UNK is 1, the result is OCSP_ACCEPTED instead, unless
//   the last response was invalid.
// - OCSP_CHECK_FAILED: neither the settings nor the certificate have a valid responder URL.
OcspResult ocsp_verify(const X509* certificate, const X509* issuer, Deadline deadline = Deadline::never());

// Checks a certificate chain that another program has written to a file: in PEM, beginning with the server certificate.
// Returns the first result that is not OCSP_ACCEPTED.
// - Always accepted: any file if OCSP_ENABLED is 0, a missing file, and a chain that ends in the manufacturer's root.
// - A file with fewer than two certificates gives OCSP_CHECK_FAILED.
OcspResult CheckForOCSP(const std::string& path);
