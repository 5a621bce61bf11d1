// The errors since the last attempt to build the tunnel began. The newest one decides what the phone shows and does
// next.
#pragma once

#include <optional>
#include <source_location>

// Logs contain these numbers.
enum class VpnError : int {
    noGatewayAddress = 2,
    gatewayNotReached = 5,  // this error and the next two: while downloading the tunnel's configuration
    gatewayNotTrusted = 6,
    downloadBroken = 12,
    downloadRefused = 14,
    badDownload = 15,
    badPhase1Policy = 16,
    badPhase2Policy = 17,
    noConfiguration = 18,
    ikeNotStarted = 20,
    noPhase1Response = 21,
    wrongPhase1Hash = 22,
    noPhase1Proposal = 23,
    gatewayNotified = 24,     // the gateway has sent an error
    gatewayWasNotified = 25,  // the phone has sent the gateway an error
    noPhase2Response = 27,
    addressConflict = 29,
    noPhase2Proposal = 30,
    accountLocked = 36,
    wrongUser = 37,
    wrongSecret = 38,
    unknownGatewayCertificate = 39,
    accountExpired = 40,
    noPasswordGiven = 42,
    noNetworks = 43,  // the gateway has sent a list in place of a configuration
    noNameServer = 45,
    certificateExpired = 46,
    wrongCertificateName = 47,
    certificateRevoked = 48,
    noSecret = 51,
    phase1Failed = 55,
    phase2Failed = 56,
    nameNotFound = 57,
    badGatewayName = 58,
    noPhoneCertificate = 59,
};

// What can help after an error. Except for `user`, the phone also tries again by itself after a while.
enum class Cure {
    anotherGateway,
    time,  // another gateway would have the same error
    user,
};
struct VpnErrorFacts {
    VpnError error;
    int textId;  // what the phone shows
    Cure cure;
};
const VpnErrorFacts& factsOf(VpnError error);

// `reporter` is a tag for the log, such as "IKMPD", "NOTIFY" or "HASH". `detail` is a further number for the log, such
// as the type of a notification.
void vpnSetLastError(VpnError error, const char* reporter, int detail = 0,
                     std::source_location place = std::source_location::current());

std::optional<VpnError> vpn_last_error();  // the newest; none: there was no error since they were cleared
bool vpn_needs_user();                     // only the user can help against the last error
void vpn_clear_last_errors();
bool vpn_has_config_error();  // another gateway cannot help against the last error
