// How the phone gets its certificate from a SCEP server and keeps it fresh. For the certificate manager's task: each
// call waits for the server. A failure never costs the certificate that the phone has.
#pragma once

#include <cstdint>
#include <optional>

#include "manager/digcert/scep/scepClient.h"

// As the settings say. It counts as issued, without a word to the server, when the phone has such a certificate.
EnrollStatus cmt_process_enroll_lst();

// None: there was nothing to do.
std::optional<EnrollStatus> pollPendingRequests();
std::optional<EnrollStatus> RenewCerts();

bool isTime2RenewCert(const X509* certificate, int percentOfLife, int64_t now);
