// Asks the OCSP responders of the settings whether certificates have been revoked. Any task may call, and waits for the
// answer.
#pragma once

#include "manager/digcert/ocsp/ocspQuery.h"
#include "platform/tasks/deadline.h"

// Without a question it accepts: if OCSP_ENABLED is 0, if `issuer` is null, and a self-issued certificate. If there is
// no answer until `end`, the result is unknown, or accepted if OCSP_ACCEPT_UNK is 1. If there is no responder to ask,
// the check has failed.
OcspResult ocsp_verify(const X509* certificate, const X509* issuer, Deadline end = Deadline::never());

// Checks a chain of certificates that another program has written into a file of the phone: in PEM, with the server's
// own certificate first. A missing file counts as accepted.
OcspResult CheckForOCSP(const std::string& path);
