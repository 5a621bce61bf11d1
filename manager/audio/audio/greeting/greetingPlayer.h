// Plays an agent's recorded greeting to the caller, in place of the agent's voice.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class GreetingRequest {
    failed = -1,  // the file cannot be read, or "tAlsa" takes no message
    started = 0,
    stopped = 1,
};

// Begins to play the greeting, and ends another one. The path is one of the phone's file system. The task "tAlsa" plays
// the file.
GreetingRequest greetCaller(const std::string& path);
// For a key with two meanings: stops the greeting that is playing. If none is playing, it does the same as greetCaller.
GreetingRequest eptPlayGtg(const std::string& path);
void cancelGreeting();     // stops a greeting to a caller; call it when the call ends
bool isGreetingPlaying();  // to a caller, or to the agent who listens to a recording

// To "tPhone", which redraws its screen: the greeting was played to its end.
inline constexpr MessageKind<> GREETING_PLAYED{1001};

// The stream calls this again and again while it sends to the caller. A greeting first waits for AGENTGREETINGSDELAY
// milliseconds, and then for the next such call, two seconds at most: so its first word is heard. With 0 it waits for
// neither.
void greetingMayBegin();

int tAlsa();
