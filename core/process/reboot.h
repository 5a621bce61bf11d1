// Restarts the phone. All code that wants a restart calls one of these functions.
#pragma once

#include <atomic>
#include <string>

#include "platform/delegates/delegate.h"

// Before a restart the other parts of the phone do this, in this order. At the very end the call log and the settings
// are saved once more.
inline Delegate<void()> showRestartScreen{"showRestartScreen"};
inline Delegate<void()> releaseAudioResources{"releaseAudioResources"};
inline Delegate<void()> saveCallLog{"saveCallLog"};
inline Delegate<bool()> saveSettings{"saveSettings"};          // false: they could not be written
inline Delegate<void()> VPNNotifyReboot{"VPNNotifyReboot"};    // ends the VPN tunnel. Not asked in FIPS mode
inline Delegate<void()> releaseAddresses{"releaseAddresses"};  // gives the IP addresses back to the DHCP server
inline Delegate<void()> IPTdot1xSuppStop{"IPTdot1xSuppStop"};  // ends the task for 802.1X

// True once a restart has begun, and even after it has failed. The call log then keeps its calls when the user is
// logged off.
inline std::atomic<bool> isRestarting{false};

// True until ReBootIPT() ends the link monitor (manager/config/link/linkMonitor.h), just before the phone goes down.
inline std::atomic<bool> logTimerEnabled{true};

// Restarts the phone. It takes about eight seconds, in which the other tasks end their work and save their data. If the
// function returns, the phone is going down or cannot be restarted. The reason goes into the logs.
void ReBootIPT(const char* reason);

// The same in a task of its own: the caller does not wait.
void rebootInTask(const std::string& reason);

// The user is dialling or in a call, or has one on hold. A call that only rings here does not count.
inline Delegate<bool()> isCallUp{"isCallUp"};

inline Delegate<bool()> isCallRinging{"isCallRinging"};  // somebody calls, and nobody has answered yet

// Restarts the phone as soon as it has no call, not even one that rings. The caller does not wait. A second call has no
// effect.
void rebootBetweenCalls(const std::string& reason);

// Calls ReBootIPT() with a reason of its own. Nothing calls it.
void selfDestructReboot();
