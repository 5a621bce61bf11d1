// A copy of the VPN's settings, made when network set-up begins (networkSetup.h). Later changes of the settings take
// effect when it begins again. Only what the user types for the gateway, and what the gateway demands, changes this
// copy immediately.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/net/ipv4Network.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "manager/vpn/log/lastError.h"

// How phone and gateway authenticate each other: with a pre-shared key, or with certificates. With `AndUser` the user's
// name and password are also needed. With `hybrid` these replace the phone's certificate.
enum class VpnAuthentication { sharedSecret = 3, sharedSecretAndUser, signaturesAndUser, hybrid, signatures };
// How long the phone keeps the user's password. A passcode is valid for one login only. With `untilVpnEnds` the
// password is kept until the phone restarts or the user switches the tunnel off, even if the tunnel breaks.
enum class VpnPassword { kept = 1, untilRestart, passcodeOfDigits, passcode, untilVpnEnds };
// What verifies the user's password for Vovora's gateways: the gateway itself (`local`), or a server of that kind. With
// `local`, the user's name and password replace the group name and the pre-shared key.
enum class VpnUserAuthentication { local = 1, radius, secureId, axent };

struct VpnSettings {
    bool isOn = false;
    std::string gateways;  // names and addresses, separated by commas
    GatewayVendor vendor = GatewayVendor::other;
    int profile = 0;  // a number for vendor and authentication together; 0 for an invalid pair or GatewayVendor::none
    VpnAuthentication authentication = VpnAuthentication::sharedSecret;
    VpnUserAuthentication userAuthentication = VpnUserAuthentication::local;
    bool usesXauth = true;  // only relevant for some gateways: use VPNXauthUserNeeded() instead

    std::string user, groupName, secret, password;  // `secret` is the pre-shared key, `password` the user's
    VpnPassword passwordKind = VpnPassword::kept;
    bool asksForUserToo = false;  // when the user is asked for the password, also ask for the name

    IkeIdentityType identityType = IkeIdentityType::userName;
    IkeMode mode = IkeMode::aggressive;
    int ikeGroup = 2;    // of Diffie-Hellman in phase 1
    int ipsecGroup = 0;  // of Diffie-Hellman for the traffic's keys (perfect forward secrecy); 0 for none
    int phase1Cipher = 0, phase1Hash = 0, phase2Cipher = 0, phase2Hash = 0;  // numbered as in the settings; 0 for any
    std::chrono::seconds phase1Life{0}, phase2Life{0};  // until phone and gateway agree on new keys; 0 for no limit
    int encapsulation = 0;              // the setting NVVPNENCAPS, which selects the phone's ports for IKE
    int ikeOverTcp = 0;                 // 0: never. 1: if UDP fails. 2: always
    bool requestsAddress = true;        // the gateway assigns the phone's address inside the tunnel
    bool copiesTos = false;             // copies the priority of each packet to the encrypted packet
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
    bool hasNamedGateway() const;                   // whether any of them is a name, whose address may change
};

// --- The phone's copy. Thread-safe ---
void LoadVPNConfig();        // copies the settings
VpnSettings GetVPNConfig();  // `password` is empty if the user types a passcode for each login

// These change the copy and the settings. A name or password of more than 30 characters is ignored.
void SetVPNUserName(const std::string& user);
void SetVPNPassword(const std::string& password);           // changes only the copy, unless passwordKind is `kept`
void SetBasicVPNConfigValue(int ikeGroup, int ipsecGroup);  // the Diffie-Hellman groups that the gateway demands

void SetVPNPasswordInMemory(const std::string& password);  // always changes only the copy; no length limit

// Returns why no tunnel can be built with these settings, or std::nullopt if they are complete or the VPN is off.
std::optional<VpnError> ValidateVPNConfig(const VpnSettings& settings);

// Returns whether the tunnel needs the user's name and password: the gateway requires them, and the settings do not
// disable them.
bool VPNXauthUserNeeded(const VpnSettings& settings);

// Returns whether gateways of this kind require the user's name and password, regardless of other settings.
bool needsUserPassword(GatewayVendor vendor, VpnAuthentication authentication);
