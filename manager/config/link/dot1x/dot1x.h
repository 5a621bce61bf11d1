// 802.1X: authenticates the phone at the network switch, which blocks all other traffic until then. The task "tDot1x"
// does this with the machine's supplicant program, and repeats it whenever the switch requests it.
#pragma once

#include <string>

#include "platform/delegates/delegate.h"

// Sets the EAP method, "MD5" or "TLS". A running task only uses it after a restart. Returns 0, or -1 for any other
// text, which is ignored.
int IPTdot1xEapsInit(const std::string& methods);
enum Dot1xMethod { DOT1X_METHOD_NOT_SET = -1, DOT1X_MD5, DOT1X_TLS };
Dot1xMethod dot1xMethod();

// --- Thread-safe ---
// Starts the task, with the method from the settings if none is set. Returns 0, also if the task is already running.
// Returns -1 if the phone does not own its network interface, the settings contain an unknown method, or the task
// cannot be started.
int IPTdot1xSuppStart();
void dot1xSuppStop();  // stops the task, and waits until it has ended
// Returns true if the task is running, but the network has not accepted the phone. In a network without 802.1X this
// remains true.
bool dot1xIsPending();

// The certificate files for the method TLS. manager/certmgmt/ writes them again for each call. If a name is empty, the
// phone does not authenticate.
struct Dot1xCertificates {
    std::string certificate, privateKey, trustedCas;
};
inline Delegate<Dot1xCertificates()> dot1xCertificates{"dot1xCertificates"};
// Call when the phone's certificate has changed: restarts a running task.
void IPTdot1xRenewCertCallback();
