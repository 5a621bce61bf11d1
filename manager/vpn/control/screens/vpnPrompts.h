// Asks the user on the boot screen for the name and the password that the gateway wants.
#pragma once

#include <optional>
#include <string>

#include "manager/vpn/settings/vpnSettings.h"
#include "platform/tasks/deadline.h"

// Both return what the user enters, which is never empty. If the phone knows a text already, they offer it, and the
// first character that the user types replaces it. At `takeKnownAt` they return the known text, even if the user has
// begun to type another.
//
// If the phone knows none, they wait for two hours at most, whatever `takeKnownAt` says. No result: the two hours are
// over, or the calling task is to end.
std::optional<std::string> VPNAskUserName(const VpnSettings& settings, Deadline takeKnownAt);  // known: settings.user
// Known is the stored password, and not the one in `settings`. A passcode is never known.
std::optional<std::string> VPNAskPassword(const VpnSettings& settings, Deadline takeKnownAt);
