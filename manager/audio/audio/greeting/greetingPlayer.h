// Plays an agent's recorded greeting to the caller, in place of the agent's voice.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class GreetingRequest {
    failed = -1,  // the file cannot be read, or "tAlsa" takes no message
    started = 0,  // but without an active call it plays nothing
    stopped = 1,  // only from eptPlayGtg
};

// First stops the greeting that is playing, if any. Then has the task "tAlsa" play the file at `path` in the phone's
// file system.
GreetingRequest greetCaller(const std::string& path);
// For a key that starts and stops: if isGreetingPlaying(), stops the greeting; otherwise does the same as greetCaller.
GreetingRequest eptPlayGtg(const std::string& path);
void cancelGreeting();     // stops a greeting to a caller; call it when the call ends
bool isGreetingPlaying();  // also true while a greeting waits to begin, or the agent listens to a recording

// Sent to "tPhone" when a greeting to a caller was played to its end.
inline constexpr MessageKind<> GREETING_PLAYED{1001};

// The audio session calls this again and again while it sends. A greeting waits AGENTGREETINGSDELAY milliseconds, and
// then for the next such call, but two seconds at most. With a delay of 0 it waits for neither.
void letGreetingBegin();

int tAlsa();  // the body of the task, for taskTable.cpp; returns when the task must end
