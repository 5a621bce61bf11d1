// The errors since the last attempt to build the tunnel began. The newest one decides what the phone shows and does
// next.
#pragma once

#include <optional>
#include <source_location>

// Logs contain these numbers. "Download" means that of the tunnel's configuration (download/clientConfiguration.h).
enum class VpnError : int {
    noGatewayAddress = 2,
    gatewayNotReached = 5,  // for the download: no TCP connection
    gatewayNotTrusted = 6,  // for the download: the TLS handshake has failed, or the certificate is not accepted
    downloadBroken = 12,    // the connection has ended, or the gateway was silent
    downloadRefused = 14,   // by the gateway
    badDownload = 15,       // the phone cannot read what the gateway has sent
    badPhase1Policy = 16,   // the pre-shared key, or something that was downloaded for phase 1, is unusable
    badPhase2Policy = 17,   // something that was downloaded for the traffic's SAs is unusable
    noConfiguration = 18,   // settings, download or gateway lack something that the tunnel needs, such as an address
    ikeNotStarted = 20,
    noPhase1Response = 21,
    wrongPhase1Hash = 22,     // the gateway's proof is wrong: it has another pre-shared key
    noPhase1Proposal = 23,    // the gateway accepts none of the phone's offers
    gatewayNotified = 24,     // the gateway has sent an error
    gatewayWasNotified = 25,  // the phone has sent the gateway an error
    noPhase2Response = 27,
    addressConflict = 29,
    noPhase2Proposal = 30,  // the gateway accepts none of the phone's offers
    accountLocked = 36,
    wrongUser = 37,    // the user's name or password is missing, or the gateway has refused it
    wrongSecret = 38,  // phone and gateway have different pre-shared keys
    unknownGatewayCertificate = 39,
    accountExpired = 40,
    noPasswordGiven = 42,  // the user has not typed the password for the download
    noNetworks = 43,       // the gateway has answered the download with a list that the phone cannot use
    noNameServer = 45,
    certificateExpired = 46,
    wrongCertificateName = 47,
    certificateRevoked = 48,
    noSecret = 51,  // the settings lack the pre-shared key or the group's name
    phase1Failed = 55,
    phase2Failed = 56,
    nameNotFound = 57,    // no name server has answered
    badGatewayName = 58,  // the name servers do not know the gateway's name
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

// Adds an error and logs it. `reporter` is a tag for the log, such as "IKMPD", "NOTIFY" or "HASH". `detail` is a
// further number for the log, such as the type of a notification.
void vpnSetLastError(VpnError error, const char* reporter, int detail = 0,
                     std::source_location place = std::source_location::current());

std::optional<VpnError> vpn_last_error();  // the newest; none since vpn_clear_last_errors()
bool vpn_needs_user();                     // only the user can help against the newest error
void vpn_clear_last_errors();
bool vpn_has_config_error();  // at least one of the errors would be the same with another gateway
