// Asks OCSP responders whether certificates have been revoked: the one of the settings, and the one that the
// certificate names. Any task may call, and waits for the answer.
#pragma once

#include "manager/digcert/ocsp/ocspQuery.h"
#include "platform/tasks/deadline.h"

// Asks each responder once, until one knows the answer or `end` has come. Accepts without asking if OCSP_ENABLED is 0,
// if `issuer` is null, or if the certificate is self-issued. Beside OCSP_ACCEPTED and OCSP_REVOKED there are two
// results:
// - OCSP_UNKNOWN: no responder has told whether the certificate is good. With OCSP_ACCEPT_UNK 1 the result is
//   OCSP_ACCEPTED instead, unless the last answer cannot be believed.
// - OCSP_CHECK_FAILED: neither the settings nor the certificate have the valid URL of a responder.
OcspResult ocsp_verify(const X509* certificate, const X509* issuer, Deadline end = Deadline::never());

// Checks a chain of certificates that another program has written into a file of the phone: in PEM, with the server's
// own certificate first. Answers the first result that is not OCSP_ACCEPTED. If OCSP_ENABLED is 0, every file is
// accepted. Otherwise a missing file and a chain below the maker's root are accepted, and a file with fewer than two
// certificates gives OCSP_CHECK_FAILED.
OcspResult CheckForOCSP(const std::string& path);
