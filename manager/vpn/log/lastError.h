// The recent failures of the tunnel, from which the error screens take what they tell the user.
#pragma once

#include <optional>
#include <source_location>

// The numbers are those that logs show.
enum class VpnError : int {
    noGatewayAddress = 2,
    gatewayNotReached = 5,  // for the download of the configuration, as the next two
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
    gatewayNotified = 24,
    gatewayWasNotified = 25,
    noPhase2Response = 27,
    addressConflict = 29,
    noPhase2Proposal = 30,
    accountLocked = 36,
    wrongUser = 37,
    wrongSecret = 38,
    unknownGatewayCertificate = 39,
    accountExpired = 40,
    noPasswordGiven = 42,
    noNetworks = 43,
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

// But for the last, time may help as well, and the phone tries again by itself.
enum class Cure {
    anotherGateway,
    time,  // no other gateway would do
    user,
};
struct VpnErrorFacts {
    VpnError error;
    int textId;
    Cure cure;
};
const VpnErrorFacts& factsOf(VpnError error);

// The reporter's tag is one of "IKMPD", "NOTIFY", "HASH", ...; the detail is a further number of his, such as the type
// of a notification.
void vpnSetLastError(VpnError error, const char* reporter, int detail = 0,
                     std::source_location place = std::source_location::current());

std::optional<VpnError> vpn_last_error();  // none since they were cleared
bool vpn_needs_user();                     // for it, since time will not cure it
void vpn_clear_last_errors();
bool vpn_has_config_error();  // one that no other gateway would cure
