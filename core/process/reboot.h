// The one way to restart the phone.
#pragma once

#include <atomic>
#include <string>

#include "platform/questions/question.h"

// What the other parts of the phone do before a restart, in this order. The settings are saved once more at the very
// end.
inline Question<void()> showRestartScreen{"showRestartScreen"};
inline Question<void()> releaseAudioResources{"releaseAudioResources"};
inline Question<void()> saveCallLog{"saveCallLog"};
inline Question<bool()> saveSettings{"saveSettings"};  // at once; false: they could not be written
inline Question<void()> VPNNotifyReboot{"VPNNotifyReboot"};
inline Question<void()> releaseAddresses{"releaseAddresses"};
inline Question<void()> IPTdot1xSuppStop{"IPTdot1xSuppStop"};

// So that a log-off is none for the user, who finds all as it was.
inline std::atomic<bool> isRestarting{false};

// While set, the link monitor shows its screens.
inline std::atomic<bool> logTimerEnabled{true};

// Takes some eight seconds, in which the other tasks learn of it and what must last is saved. Returns only when every
// way to restart has failed. The reason goes to syslog.
void ReBootIPT(const char* reason);

// The same in a task of its own, for callers that must not wait.
void rebootInTask(const std::string& reason);

// The same as soon as no call is up. Asking again meanwhile changes nothing.
inline Question<bool()> isCallUp{"isCallUp"};
void rebootBetweenCalls(const std::string& reason);

// When a download of new software has failed beyond repair.
void selfDestructReboot();
