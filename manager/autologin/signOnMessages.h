// The messages of single sign-on between computer and phone. Each is an XML document on one line.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/messages/to/tunnel.h"

struct SignOnCommand {
    enum class Type { unknown, login, logout, lock, unlock, featureCode } type = Type::unknown;
    Credentials credentials;   // only in a login
    std::string randomString;  // only in a login: must be the one that the phone has sent by LLDP
    std::string featureCode;   // only in a featureCode: the phone dials it, then the user's extension and password
};

// Removes line ends and tabs, and all blanks outside of tags. Call it for each line before ParseMsg().
std::string compacted(std::string_view line);
std::optional<SignOnCommand> ParseMsg(std::string_view line);  // none: it is not XML

enum class SignOnResponse {
    registered,     // the user is logged in
    notRegistered,  // the login has failed
    unregistered,   // the user is logged off
    locked,
    notLocked,  // the phone could not be locked
    unlocked,
    notUnlocked,
    busy,  // the command will be carried out after the call
    unknownCommand,
    notLoggedIn,   // the computer must log somebody in first
    stillWorking,  // the phone ignores the command, because the one before is not done yet
};
std::string responseLine(SignOnResponse response);  // with a line end
