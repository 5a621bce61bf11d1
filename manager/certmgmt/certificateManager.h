// The task "tCertManager" gets the phone's own certificate by SCEP and renews it, and checks the certificates of open
// connections again and again. README.md explains the words.
#pragma once

#include <optional>

#include "manager/digcert/scep/scepClient.h"

void answerCertificateQuestions();  // answers dot1xCertificates (dot1x.h); call it once, at the start

void CreateCertificateTask();  // loads the certificate store and starts the task; further calls do nothing

// Gets a certificate from the SCEP server MYCERTURL, and from then on renews it. Waits for the outcome and shows that
// on the boot screen; with MYCERTWAIT it also waits while the request is pending. If MYCERTURL is empty, it deletes the
// phone's certificate, and answers `issued`.
EnrollStatus StartCertMgmtTask();

void recheckServerCertificates();  // checks those of open connections now, and then every SERVER_CERT_RECHECK_HOURS
