// The messages of single sign-on between computer and phone. Each is an XML document on a single line.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/messages/to/tunnel.h"

struct SignOnCommand {
    enum class Type { unknown, login, logout, lock, unlock, featureCode } type = Type::unknown;
    Credentials credentials;   // only for login
    std::string randomString;  // only for login: must be the one that the phone has sent by LLDP
    std::string featureCode;   // only for featureCode: the phone dials it, and then the user's extension and password
};

// Removes line breaks and tabs, and all spaces outside of tags. Call it for each line before ParseMsg().
std::string compacted(std::string_view line);
std::optional<SignOnCommand> ParseMsg(std::string_view line);  // std::nullopt if it is not valid XML

enum class SignOnResponse {
    registered,     // the user is logged in
    notRegistered,  // the login has failed
    unregistered,   // the user is logged off
    locked,
    notLocked,  // the phone could not be locked
    unlocked,
    notUnlocked,
    busy,  // the command will be executed after the call
    unknownCommand,
    notLoggedIn,   // the computer must log in a user first
    stillWorking,  // the command is ignored, since the previous one is still in progress
};
std::string responseLine(SignOnResponse response);  // includes the line break
