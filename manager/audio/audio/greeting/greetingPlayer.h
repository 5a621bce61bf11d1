// Plays an agent's recorded greeting to the caller, in place of the agent's voice.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class GreetingRequest { failed = -1, started = 0, stopped = 1 };

// Begins to play the greeting, and ends another one. The path is one of the phone's file system. The task "tAlsa" plays
// it; a file that cannot be read is logged.
GreetingRequest greetCaller(const std::string& path);
// For a key with two meanings: stops the greeting that is playing, or begins this one if none is.
GreetingRequest eptPlayGtg(const std::string& path);
void cancelGreeting();     // when its call ends, so that the next call may have a greeting of its own
bool isGreetingPlaying();  // to a caller, or to the agent alone

inline constexpr MessageKind<> GREETING_PLAYED{1001};  // to "tPhone": the greeting was played to its end

// A greeting waits until the phone sends to the caller, so that its first word is heard. The stream reports here that
// it does.
void greetingMayBegin();

int tAlsa();
