// Gets the phone's certificate from a SCEP server, and renews it. Only the task "tCertManager" may call; each call
// waits for the server. After a failure the phone keeps the certificate that it has.
#pragma once

#include <cstdint>
#include <optional>

#include "manager/digcert/scep/scepClient.h"

// Requests the certificate that the settings MYCERT... describe. If the phone has it already, it answers `issued`
// without asking the server.
EnrollStatus cmt_process_enroll_lst();

// These two answer none when there is nothing to do.
std::optional<EnrollStatus> pollPendingRequests();  // asks what has become of the pending requests
std::optional<EnrollStatus> RenewCerts();           // if MYCERTRENEW percent of the certificate's life are over

// `now` is in seconds since 1970. False if `percentOfLife` is not between 1 and 99.
bool isTime2RenewCert(const X509* certificate, int percentOfLife, int64_t now);
