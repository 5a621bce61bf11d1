// The recent failures of the tunnel, from which the error screens take what they tell the user.
#pragma once

#include <source_location>

// The numbers are those that screens and logs show.
enum class VpnError : int {
    noPhase1Response = 21,
    wrongPhase1Hash = 22,
    noPhase1Proposal = 23,
    gatewayNotified = 24,
    gatewayWasNotified = 25,
    noPhase2Response = 27,
    addressConflict = 29,
    noPhase2Proposal = 30,
};

// The reporter's tag is one of "IKMPD", "NOTIFY", "HASH", ...; the detail is a further number of his, such as the type
// of a notification.
void vpnSetLastError(VpnError error, const char* reporter, int detail = 0,
                     std::source_location place = std::source_location::current());
