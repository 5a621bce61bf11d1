// Whether certificates have been revoked, asked as the OCSP settings say. Any task may ask; it waits for the responder.
#pragma once

#include "manager/digcert/ocsp/ocspQuery.h"
#include "platform/tasks/deadline.h"

// Accepted without a question when the checks are off, without an issuer, and for a self-issued certificate.
// What has no answer by then counts as unknown.
OcspResult ocsp_verify(const X509* certificate, const X509* issuer, Deadline end = Deadline::never());

// A chain that another program has left in a file of the phone: in PEM, the server's certificate first. A file that is
// missing passes.
OcspResult CheckForOCSP(const std::string& path);
