// Plays an agent's recorded greeting to the caller, in place of the agent's voice.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class GreetingRequest {
    failed = -1,  // the file cannot be read, or the queue of "tAlsa" is full
    started = 0,  // without an active call, nothing is played
    stopped = 1,  // only from eptPlayGtg
};

// Stops the current greeting, if any. Then the task "tAlsa" plays the file at `path` in the phone's file system.
GreetingRequest greetCaller(const std::string& path);
// For a key that toggles: stops the greeting if isGreetingPlaying(), and otherwise does the same as greetCaller.
GreetingRequest eptPlayGtg(const std::string& path);
void cancelGreeting();     // stops a greeting to a caller; call when the call ends
bool isGreetingPlaying();  // also true while a greeting waits to start, or the agent listens to a recording

// Sent to "tPhone" when a greeting to a caller has been played to the end.
inline constexpr MessageKind<> GREETING_PLAYED{1001};

// Called by the audio session for each packet that it sends, except the first ten. A greeting first waits for
// AGENTGREETINGSDELAY milliseconds, and then until the next packet is sent, but two seconds at most. If the delay is 0,
// it starts immediately.
void letGreetingBegin();

int tAlsa();  // the entry point of the task; returns when the task has been told to stop
