// The VPN's settings as they were when network set-up last began (networkSetup.h): later changes wait until it begins
// again. Only what the user types for the gateway, and what the gateway demands, changes this copy at once.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/net/ipv4Network.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "manager/vpn/log/lastError.h"

// How phone and gateway prove who they are: by a pre-shared key, or by the signatures of certificates. With `AndUser`
// the user's name and password are also needed. With `hybrid` they replace the phone's certificate.
enum class VpnAuthentication { sharedSecret = 3, sharedSecretAndUser, signaturesAndUser, hybrid, signatures };
// How long the phone keeps the user's password. A passcode is valid for one login only. `untilVpnEnds` is until the
// phone restarts or the user switches the tunnel off: a tunnel that breaks does not count.
enum class VpnPassword { kept = 1, untilRestart, passcodeOfDigits, passcode, untilVpnEnds };
// Who checks the user's password for Vovora's gateways: the gateway itself (`local`), or a server of that kind. With
// `local`, the user's name and password replace group name and pre-shared key.
enum class VpnUserAuthentication { local = 1, radius, secureId, axent };

struct VpnSettings {
    bool isOn = false;
    std::string gateways;  // names and addresses, separated by commas
    GatewayVendor vendor = GatewayVendor::other;
    int profile = 0;  // a number for vendor and authentication together. 0: no such pair, or GatewayVendor::none
    VpnAuthentication authentication = VpnAuthentication::sharedSecret;
    VpnUserAuthentication userAuthentication = VpnUserAuthentication::local;
    bool usesXauth = true;  // counts only for some gateways, so ask VPNXauthUserNeeded() instead

    std::string user, groupName, secret, password;  // `secret` is the pre-shared key, `password` the user's
    VpnPassword passwordKind = VpnPassword::kept;
    bool asksForUserToo = false;  // when the user is asked for the password, also ask for the name

    IkeIdentityType identityType = IkeIdentityType::userName;
    IkeMode mode = IkeMode::aggressive;
    int ikeGroup = 2;    // of Diffie-Hellman in phase 1
    int ipsecGroup = 0;  // of Diffie-Hellman for the traffic's keys (perfect forward secrecy); 0: none
    int phase1Cipher = 0, phase1Hash = 0, phase2Cipher = 0, phase2Hash = 0;  // as the settings number them; 0: any
    std::chrono::seconds phase1Life{0}, phase2Life{0};  // until phone and gateway agree on new keys; 0: no limit
    int encapsulation = 0;              // the setting NVVPNENCAPS; it decides from which ports the phone speaks IKE
    int ikeOverTcp = 0;                 // 0: never. 1: if UDP fails. 2: always
    bool asksForAddress = true;         // the gateway lends the phone an address inside the tunnel
    bool copiesService = false;         // the encrypted packet shows the priority of the packet inside
    std::vector<Ipv4Network> networks;  // behind the gateway; 0.0.0.0/0 if the setting names none

    bool isPasscode() const {
        return passwordKind == VpnPassword::passcode || passwordKind == VpnPassword::passcodeOfDigits;
    }
    bool usesSignatures() const {
        return authentication == VpnAuthentication::signaturesAndUser ||
               authentication == VpnAuthentication::signatures;
    }
    bool isVovora() const { return vendor == GatewayVendor::vovora; }
    std::vector<std::string> gatewayNames() const;  // names and addresses, without the port
    bool hasNamedGateway() const;                   // one of them has a name, so its address may change
};

// --- The phone's copy. Any task may call these ---
void LoadVPNConfig();        // makes it from the settings
VpnSettings GetVPNConfig();  // `password` is empty if the user types a passcode for each login

// These change the copy and the settings. A name or password of more than 30 characters is ignored.
void SetVPNUserName(const std::string& user);
void SetVPNPassword(const std::string& password);           // changes only the copy, unless passwordKind is `kept`
void SetBasicVPNConfigValue(int ikeGroup, int ipsecGroup);  // the Diffie-Hellman groups that the gateway demands

void HoldVPNPassword(const std::string& password);  // changes only the copy, in any case. No limit of length

// The reason why no tunnel can be built with these settings. None: they are complete, or the VPN is off.
std::optional<VpnError> ValidateVPNConfig(const VpnSettings& settings);

// Whether the tunnel needs the user's name and password: gateways of this kind do, and the settings do not change that.
bool VPNXauthUserNeeded(const VpnSettings& settings);

// Whether gateways of this kind need the user's name and password, whatever the other settings say.
bool needsUserPassword(GatewayVendor vendor, VpnAuthentication authentication);
