// The certificate store's start, and the task "tCertManager": it enrols, asks after pending requests, renews, and
// checks the certificates of lasting connections again.
#pragma once

#include <optional>

#include "manager/digcert/scep/scepClient.h"

void answerCertificateQuestions();

// Loads the store and starts the task. Only the first call does: both outlive a new set-up of the network.
void CreateCertificateTask();

// Enrols as the settings say, or without MYCERTURL gives the phone's certificate up, and from then on renews it. Waits
// on the boot screen for the outcome; with MYCERTWAIT also while the request is pending.
EnrollStatus StartCertMgmtTask();

void recheckServerCertificates();  // now, and from now on every SERVER_CERT_RECHECK_HOURS
