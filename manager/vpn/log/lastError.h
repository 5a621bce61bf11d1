// The errors of the current or last attempt to build the tunnel. The phone shows the newest one.
#pragma once

#include <optional>
#include <source_location>

// Logs contain these numbers. "Download" is that of the tunnel's configuration (download/clientConfiguration.h).
enum class VpnError : int {
    noGatewayAddress = 2,      // the settings name no gateway
    gatewayNotReached = 5,     // for the download: no TCP connection
    gatewayNotTrusted = 6,     // for the download: the TLS handshake has failed, or the certificate is not accepted
    downloadInterrupted = 12,  // the connection has ended, or there was no response
    downloadRefused = 14,      // by the gateway
    malformedDownload = 15,    // the gateway has sent malformed data
    badPhase1Policy = 16,      // the pre-shared key, or a downloaded value for phase 1, is unusable
    badPhase2Policy = 17,      // a downloaded value for the traffic's SAs is unusable
    noConfiguration = 18,      // something that the tunnel needs is missing, such as an address
    ikeNotStarted = 20,        // the phone could not open its ports for IKE
    noPhase1Response = 21,     // no response in phase 1 or XAUTH, or a failure for which there is no other error
    wrongPhase1Hash = 22,      // the gateway's hash does not match the phone's pre-shared key
    noPhase1Proposal = 23,     // the gateway accepts none of the phone's proposals
    gatewayNotified = 24,      // the gateway has sent a notification, mostly an error
    gatewayWasNotified = 25,   // the phone has sent the gateway an error
    noPhase2Response = 27,     // phone and gateway have not agreed on SAs for the traffic
    addressConflict = 29,      // the gateway has said that another device has the phone's address inside the tunnel
    noPhase2Proposal = 30,     // the gateway accepts none of the phone's proposals for the traffic's SAs
    accountLocked = 36,        // the user's account, according to the download
    wrongUser = 37,            // name or password is missing or refused, or a Vovora gateway refuses the pre-shared key
    wrongSecret = 38,          // the gateway has another pre-shared key; follows `wrongPhase1Hash`
    unknownGatewayCertificate = 39,  // no trusted authority has issued it
    accountExpired = 40,             // the user's account, according to the download
    noPasswordGiven = 42,            // the user has not typed the password for the download
    unexpectedList = 43,             // the gateway has sent a list instead of the configuration
    noNameServer = 45,               // the phone has no name server to resolve a gateway's name
    certificateExpired = 46,         // the gateway's
    wrongCertificateName = 47,       // the gateway's certificate names another host
    certificateRevoked = 48,         // the gateway's, or OCSP could not determine its status
    noSecret = 51,                   // the settings lack the pre-shared key or the group's name
    phase1Failed = 55,               // a Vovora gateway has refused phase 1
    phase2Failed = 56,               // currently not reported
    noNameServerResponse = 57,       // no name server has answered
    badGatewayName = 58,             // the name servers do not know the gateway's name
    noPhoneCertificate = 59,         // the phone has no valid name for IKE, from the settings or its certificate
};

// What can help after an error.
enum class Recovery {
    anotherGateway,  // another gateway may work; after a while the phone also tries all of them again
    time,            // another gateway would have the same error; after a while the phone tries again
    user,            // only the user can help, but after `wrongUser` the phone also tries a known password again
};
struct VpnErrorInfo {
    VpnError error;  // noConfiguration for errors without a text of their own
    int textId;      // shown by the phone
    Recovery recovery;
};
const VpnErrorInfo& infoOf(VpnError error);

// Adds an error and logs it. `reporter` is a tag for the log, such as "IKMPD", "NOTIFY" or "HASH". `detail` is another
// number for the log, such as the type of a notification.
void vpnSetLastError(VpnError error, const char* reporter, int detail = 0,
                     std::source_location location = std::source_location::current());

std::optional<VpnError> vpn_last_error();  // the newest; std::nullopt if there is none
bool vpn_needs_user();                     // whether the newest error has Recovery::user
void vpn_clear_last_errors();
bool vpn_has_config_error();  // whether any of the errors has Recovery::time or Recovery::user
