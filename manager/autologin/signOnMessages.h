// What computer and phone tell each other for single sign-on: one XML document a line.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/messages/to/tunnel.h"

struct SignOnCommand {
    enum class Type { unknown, login, logout, lock, unlock, featureCode } type = Type::unknown;
    Credentials credentials;
    std::string randomString;
    std::string featureCode;
};

// Without line ends, tabs, and the blanks between tags and within texts.
std::string compacted(std::string_view line);
std::optional<SignOnCommand> ParseMsg(std::string_view line);  // none: it is no XML

enum class SignOnResponse {
    registered,
    notRegistered,
    unregistered,
    locked,
    notLocked,
    unlocked,
    notUnlocked,
    busy,  // it will be done after the call
    unknownCommand,
    notLoggedIn,
    stillWorking,
};
std::string responseLine(SignOnResponse response);
