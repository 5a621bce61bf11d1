// Restarts the phone. Always use these functions, since they notify the other parts of the phone and save its data.
#pragma once

#include <atomic>
#include <string>

#include "platform/delegates/delegate.h"

// What other parts of the phone do before a restart, in this order. Finally, the call log and the settings are saved
// again.
inline Delegate<void()> showRestartScreen{"showRestartScreen"};
inline Delegate<void()> releaseAudioResources{"releaseAudioResources"};
inline Delegate<void()> saveCallLog{"saveCallLog"};
inline Delegate<bool()> saveSettings{"saveSettings"};          // returns false if they could not be written
inline Delegate<void()> VPNNotifyReboot{"VPNNotifyReboot"};    // closes the VPN tunnel. Not called in FIPS mode
inline Delegate<void()> releaseAddresses{"releaseAddresses"};  // releases the DHCP leases
inline Delegate<void()> IPTdot1xSuppStop{"IPTdot1xSuppStop"};  // stops the 802.1X supplicant

// Set when a restart begins, and never cleared, even if it fails. While it is set, the call log keeps its calls when
// the user is logged off.
inline std::atomic<bool> isRestarting{false};

// True until ReBootIPT() stops the link monitor (manager/config/link/linkMonitor.h), just before the phone goes down.
inline std::atomic<bool> logTimerEnabled{true};

// Restarts the phone. Blocks for about eight seconds, in which the other tasks finish their work and save their data.
// If the function returns, the phone is going down or cannot be restarted. The reason is logged.
void ReBootIPT(const char* reason);

// Does the same in a new task, and does not block.
void rebootInTask(const std::string& reason);

// Returns whether the user is dialling or has a call, possibly on hold. Calls that are only ringing do not count.
inline Delegate<bool()> isCallUp{"isCallUp"};

inline Delegate<bool()> isCallRinging{"isCallRinging"};  // returns whether an incoming call is ringing

// Restarts the phone as soon as it has no call, not even a ringing one. Does not block. Further calls of this function
// have no effect.
void rebootBetweenCalls(const std::string& reason);

// Calls ReBootIPT() with a fixed reason. Unused.
void selfDestructReboot();
