// The task "tCertManager" gets the phone's own certificate by SCEP and renews it. It also checks the certificates of
// those connections that are registered with CertVerify. README.md explains the words.
#pragma once

#include <optional>

#include "manager/digcert/scep/scepClient.h"

// Call it once at the start: it installs the function that gives the 802.1X supplicant its certificates.
void bindCertificateDelegates();

void CreateCertificateTask();  // loads the certificate store and starts the task; further calls do nothing

// Has the running task get the phone's certificate from the SCEP server MYCERTURL, unless the phone has it already, and
// renew it from then on. Waits for the outcome, while the boot screen counts the seconds; with MYCERTWAIT it also waits
// as long as the request is pending. After a failure the task goes on trying.
//
// If MYCERTURL is empty, the phone then has no certificate, not even one from a PKCS#12 file. The answer is `issued`.
EnrollStatus StartCertMgmtTask();

// Has the task check the certificates in CertVerify now, and then every SERVER_CERT_RECHECK_HOURS, unless that is 0.
void recheckServerCertificates();
