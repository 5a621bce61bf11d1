// 802.1X: the phone logs in at the network switch, which lets no other frames pass before. The task "tDot1x" does that
// with the machine's supplicant program, and again whenever the switch asks.
#pragma once

#include <string>

#include "platform/delegates/delegate.h"

// Sets the log-in method, "MD5" or "TLS". A running task must be started anew to use it. Answers 0, or -1 for any other
// text, which changes nothing.
int IPTdot1xEapsInit(const std::string& methods);
enum Dot1xMethod { DOT1X_METHOD_NOT_SET = -1, DOT1X_MD5, DOT1X_TLS };
Dot1xMethod dot1xMethod();

// --- Any task may call these ---
// Starts the task, with the method of the settings if none is set. Answers 0, also when the task runs already. -1: the
// phone does not own its network interface, the settings name no known method, or the task cannot be started.
int IPTdot1xSuppStart();
void dot1xSuppStop();  // ends the task, and waits for its end
// True: the task runs, but the network has not accepted the phone. In a network without 802.1X that never ends.
bool dot1xIsPending();

// The files with the phone's certificates, for the method TLS. manager/certmgmt/ writes them anew for each answer. If a
// name is empty, the phone does not log in.
struct Dot1xCertificates {
    std::string certificate, privateKey, trustedCas;
};
inline Delegate<Dot1xCertificates()> dot1xCertificates{"dot1xCertificates"};
void IPTdot1xRenewCertCallback();  // call it when the phone has another certificate: a running task starts anew
