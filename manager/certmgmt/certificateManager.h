// The task "tCertManager" obtains the phone's own certificate by SCEP and renews it. It also rechecks the certificates
// of the connections that are registered with CertVerify.
#pragma once

#include <optional>

#include "manager/digcert/scep/scepClient.h"

// Call once at startup: lets the 802.1X supplicant use the phone's certificates.
void bindCertificateDelegates();

void CreateCertificateTask();  // loads the certificate store and starts the task; further calls do nothing

// Makes the running task obtain the phone's certificate from the SCEP server MYCERTURL, unless the phone has it
// already, and renew it from then on. Blocks until the result is known, while the boot screen counts the seconds; with
// MYCERTWAIT it also blocks while the request is pending. After a failure the task keeps trying.
//
// If MYCERTURL is empty, the phone has no certificate afterwards, not even one from a PKCS#12 file, and the result is
// `issued`.
EnrollStatus StartCertMgmtTask();

// Makes the task recheck the certificates in CertVerify now, and then every SERVER_CERT_RECHECK_HOURS unless that is 0.
void recheckServerCertificates();
