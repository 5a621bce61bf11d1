// The tunnel's settings as they were when the phone started: a change of them counts from the next start on. What the
// user types or the gateway demands meanwhile comes in here, too.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/net/ipv4Network.h"
#include "manager/vpn/ike/ikeTunnel.h"
#include "manager/vpn/log/lastError.h"

enum class VpnAuthentication { sharedSecret = 3, sharedSecretAndUser, signaturesAndUser, hybrid, signatures };
enum class VpnPassword { kept = 1, untilRestart, passcodeOfDigits, passcode, untilVpnEnds };
enum class VpnUserAuthentication { local = 1, radius, secureId, axent };  // only of Vovora's gateways

struct VpnSettings {
    bool isOn = false;
    std::string gateways;  // names and addresses, separated by commas
    GatewayVendor vendor = GatewayVendor::other;
    int profile = 0;  // of vendor and authentication together; 0: there is none for them
    VpnAuthentication authentication = VpnAuthentication::sharedSecret;
    VpnUserAuthentication userAuthentication = VpnUserAuthentication::local;
    bool usesXauth = true;  // where the authentication has it

    std::string user, groupName, secret, password;
    VpnPassword passwordKind = VpnPassword::kept;
    bool asksForUserToo = false;  // whenever the password is asked for

    IkeIdentityType identityType = IkeIdentityType::userName;
    IkeMode mode = IkeMode::aggressive;
    int ikeGroup = 2;
    int ipsecGroup = 0;
    int phase1Cipher = 0, phase1Hash = 0, phase2Cipher = 0, phase2Hash = 0;  // as the settings number them; 0: any
    std::chrono::seconds phase1Life{0}, phase2Life{0};
    int encapsulation = 0;
    int ikeOverTcp = 0;  // 1: if UDP fails. 2: always
    bool asksForAddress = true;
    bool copiesService = false;
    std::vector<Ipv4Network> networks;

    bool isPasscode() const {
        return passwordKind == VpnPassword::passcode || passwordKind == VpnPassword::passcodeOfDigits;
    }
    bool usesSignatures() const {
        return authentication == VpnAuthentication::signaturesAndUser ||
               authentication == VpnAuthentication::signatures;
    }
    bool isVovora() const { return vendor == GatewayVendor::vovora; }
    std::vector<std::string> gatewayNames() const;  // or addresses, as the administrator has typed them
    bool hasNamedGateway() const;                   // whose address may change
};

// --- The phone's own copy, from any task ---
void LoadVPNConfig();  // from the settings
VpnSettings GetVPNConfig();
void SetVPNUserName(const std::string& user);
void SetVPNPassword(const std::string& password);           // goes into flash only if it is of that kind
void HoldVPNPassword(const std::string& password);          // never does
void SetBasicVPNConfigValue(int ikeGroup, int ipsecGroup);  // those that the gateway has taken

// Why no tunnel can be built with them; nothing: one may be tried.
std::optional<VpnError> ValidateVPNConfig(const VpnSettings& settings);
bool VPNXauthUserNeeded(const VpnSettings& settings);  // his name and his password

// Whether such gateways ask who the user is.
bool asksForUser(GatewayVendor vendor, VpnAuthentication authentication);
