// Plays an agent's recorded greeting to the caller, in place of the agent's voice.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class GreetingRequest {
    failed = -1,  // the file cannot be read, or "tAlsa" takes no message
    started = 0,
    stopped = 1,  // only from eptPlayGtg
};

// Stops the greeting that is playing, if any, and has the task "tAlsa" play the file at `path`. The path is one of the
// phone's file system.
GreetingRequest greetCaller(const std::string& path);
// For a key with two meanings: stops the greeting that is playing. If none is playing, does the same as greetCaller.
GreetingRequest eptPlayGtg(const std::string& path);
void cancelGreeting();     // stops a greeting to a caller; call it when the call ends
bool isGreetingPlaying();  // to a caller, or to the agent who listens to a recording

// To "tPhone", which redraws its screen: the greeting was played to its end.
inline constexpr MessageKind<> GREETING_PLAYED{1001};

// Lets a greeting begin that waits until the caller can hear its first word. The stream calls this again and again
// while it sends to the caller. A greeting waits AGENTGREETINGSDELAY milliseconds, and then for the next of these
// calls. If none comes within two seconds, it begins all the same. With a delay of 0 it waits for neither.
void letGreetingBegin();

int tAlsa();
