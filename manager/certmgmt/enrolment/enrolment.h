// Obtains the phone's certificate from a SCEP server, and renews it. Only for the task "tCertManager": each call blocks
// until the server has replied. After a failure the phone keeps its current certificate.
#pragma once

#include <cstdint>
#include <optional>

#include "manager/digcert/scep/scepClient.h"

// Requests the certificate that the settings MYCERT... describe; MYCERTURL must not be empty. Returns `issued` if the
// phone already has this certificate from this server, and `pending` if the same request is still pending.
EnrollStatus cmt_process_enroll_lst();

// Polls the server for the pending requests, and stores a certificate that it has issued. Returns the status of the
// last request polled, or std::nullopt if none is pending.
std::optional<EnrollStatus> pollPendingRequests();
// Renews the phone's certificate after MYCERTRENEW percent of its validity period. Call only while no request is
// pending, since it would send another. Returns std::nullopt if it is too early, or if the phone has no certificate
// from a SCEP server.
std::optional<EnrollStatus> RenewCerts();

// Returns whether `percentOfLife` percent of the certificate's validity period have passed. `now` is in seconds since
// 1970. Always false if `percentOfLife` is not between 1 and 99.
bool isTime2RenewCert(const X509* certificate, int percentOfLife, int64_t now);
