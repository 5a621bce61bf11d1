// Asks the OCSP responders of the settings whether certificates have been revoked. Any task may call, and waits for the
// answer.
#pragma once

#include "manager/digcert/ocsp/ocspQuery.h"
#include "platform/tasks/deadline.h"

// Accepts without asking if OCSP_ENABLED is 0, if `issuer` is null, or if the certificate is self-issued. The other
// results:
// - OCSP_UNKNOWN: there was no usable answer until `end`. With OCSP_ACCEPT_UNK 1 that is accepted, unless the last
//   responder has sent an answer that cannot be believed.
// - OCSP_CHECK_FAILED: neither the settings nor the certificate name a responder.
OcspResult ocsp_verify(const X509* certificate, const X509* issuer, Deadline end = Deadline::never());

// Checks a chain of certificates that another program has written into a file of the phone: in PEM, with the server's
// own certificate first. Answers the first result that is not OCSP_ACCEPTED. A missing file counts as accepted; a file
// with fewer than two certificates gives OCSP_CHECK_FAILED.
OcspResult CheckForOCSP(const std::string& path);
