// Plays an agent's greeting into his call.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class GreetingRequest { failed = -1, started = 0, stopped = 1 };

// In place of what plays. The path is one of the phone's file system. Never waits.
GreetingRequest greetCaller(const std::string& path);
GreetingRequest eptPlayGtg(const std::string& path);  // the same, or an end to what plays: a key has both meanings
void cancelGreeting();                                // its call is over, and the next may have one of its own
bool isGreetingPlaying();                             // into a call, or to the agent alone

inline constexpr MessageKind<> GREETING_PLAYED{1001};  // to "tPhone": it has come to its end

void greetingMayBegin();  // the far end is being sent to

int tAlsa();
