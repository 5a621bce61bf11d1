// Gets the phone's certificate from a SCEP server, and renews it. Only the task "tCertManager" may call; each call
// waits for the server. After a failure the phone keeps the certificate that it has.
#pragma once

#include <cstdint>
#include <optional>

#include "manager/digcert/scep/scepClient.h"

// Requests the certificate that the settings MYCERT... describe; MYCERTURL must not be empty. If the phone already has
// the certificate from this server, the answer is `issued`; if the same request is still pending, it is `pending`.
EnrollStatus cmt_process_enroll_lst();

// Asks the server what has become of the pending requests, and stores a certificate that it has issued. Answers the
// status of the request that it asked about last. None: no request is pending.
std::optional<EnrollStatus> pollPendingRequests();
// Renews the phone's certificate once MYCERTRENEW percent of its life are over. Call it only while no request is
// pending: it would make another. None: it is not time yet, or the phone has no certificate from a SCEP server.
std::optional<EnrollStatus> RenewCerts();

// True: so many percent of the certificate's life are over. `now` is in seconds since 1970. Always false if
// `percentOfLife` is not between 1 and 99.
bool isTime2RenewCert(const X509* certificate, int percentOfLife, int64_t now);
