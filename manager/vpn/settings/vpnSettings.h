// The VPN's settings as they were when the phone started: changes count from the next start on. Only what the user
// types for the gateway, and what the gateway demands, changes this copy at once.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/net/ipv4Network.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "manager/vpn/log/lastError.h"

enum class VpnAuthentication { sharedSecret = 3, sharedSecretAndUser, signaturesAndUser, hybrid, signatures };
// How long the phone keeps the user's password. A passcode is valid for one login only.
enum class VpnPassword { kept = 1, untilRestart, passcodeOfDigits, passcode, untilVpnEnds };
enum class VpnUserAuthentication { local = 1, radius, secureId, axent };  // only for Vovora's gateways

struct VpnSettings {
    bool isOn = false;
    std::string gateways;  // names and addresses, separated by commas
    GatewayVendor vendor = GatewayVendor::other;
    int profile = 0;  // a number for vendor and authentication together; 0: this combination has none
    VpnAuthentication authentication = VpnAuthentication::sharedSecret;
    VpnUserAuthentication userAuthentication = VpnUserAuthentication::local;
    bool usesXauth = true;  // the gateway asks for the user, if the authentication allows it

    std::string user, groupName, secret, password;
    VpnPassword passwordKind = VpnPassword::kept;
    bool asksForUserToo = false;  // when the user is asked for the password, also ask for the name

    IkeIdentityType identityType = IkeIdentityType::userName;
    IkeMode mode = IkeMode::aggressive;
    int ikeGroup = 2;
    int ipsecGroup = 0;
    int phase1Cipher = 0, phase1Hash = 0, phase2Cipher = 0, phase2Hash = 0;  // as the settings number them; 0: any
    std::chrono::seconds phase1Life{0}, phase2Life{0};
    int encapsulation = 0;  // NVVPNENCAPS; it decides the phone's ports
    int ikeOverTcp = 0;     // 1: if UDP fails. 2: always
    bool asksForAddress = true;
    bool copiesService = false;         // see ServiceField
    std::vector<Ipv4Network> networks;  // behind the gateway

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
void LoadVPNConfig();  // makes it from the settings
VpnSettings GetVPNConfig();
void SetVPNUserName(const std::string& user);
void SetVPNPassword(const std::string& password);           // also stores it in the settings if VpnPassword::kept
void HoldVPNPassword(const std::string& password);          // changes only the copy
void SetBasicVPNConfigValue(int ikeGroup, int ipsecGroup);  // the groups that the gateway has accepted

// The reason why no tunnel can be built with these settings. None: they are complete.
std::optional<VpnError> ValidateVPNConfig(const VpnSettings& settings);
bool VPNXauthUserNeeded(const VpnSettings& settings);  // the gateway will ask for name and password

// Whether gateways of this kind ask for name and password.
bool asksForUser(GatewayVendor vendor, VpnAuthentication authentication);
