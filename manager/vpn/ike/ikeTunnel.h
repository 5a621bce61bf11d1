// What the phone offers to a VPN gateway in IKE. It comes from the phone's settings
// (manager/vpn/settings/tunnelOffer.h), or from the gateway itself (manager/vpn/download/ccdPolicy.h).
#pragma once

#include <array>
#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "manager/data/gatewayVendors.h"
#include "manager/vpn/ike/secretOctets.h"

using Octets = std::vector<uint8_t>;
inline Octets octetsOfText(const std::string& text) {
    return {text.begin(), text.end()};
}

// The next enumerators have the numbers of RFC 2407 to 2409.
enum class IkeMode : uint8_t { main = 2, aggressive = 4 };
enum class IkeCipher : uint16_t { des = 1, tripleDes = 5, aes = 7 };
enum class IkeHash : uint16_t { md5 = 1, sha1 = 2 };
enum class IkeAuthentication : uint16_t {
    sharedSecret = 1,  // both ends have a pre-shared key
    rsaSignatures = 3,
    hybrid = 64221,  // the gateway proves itself by a certificate, the phone only by its user (XAUTH)
    sharedSecretAndXauth = 65001,
    rsaSignaturesAndXauth = 65005,
};
enum class IkeIdentityType : uint8_t {
    address = 1,
    name = 2,      // of a host
    userName = 3,  // such as user@host
    derName = 9,   // the subject of a certificate
    keyId = 11,    // any octets that the gateway knows
};

// The name by which the phone introduces itself to the gateway.
struct IkeIdentity {
    IkeIdentityType type = IkeIdentityType::userName;
    Octets data;

    bool operator==(const IkeIdentity&) const = default;
};

struct Phase1Proposal {
    IkeCipher cipher = IkeCipher::aes;
    uint16_t keyBytes = 0;  // of AES: 16, 24 or 32
    IkeHash hash = IkeHash::sha1;

    bool operator==(const Phase1Proposal&) const = default;
};

enum class EspCipher : uint8_t { des = 2, tripleDes = 3, null = 11, aes = 12 };
enum class IpsecHash : uint8_t { none = 0, md5 = 1, sha1 = 2 };

struct Phase2Proposal {
    std::optional<EspCipher> cipher = EspCipher::aes;  // none: AH without ESP, so nothing is encrypted
    uint8_t keyBytes = 0;                              // of AES: 16, 24 or 32
    IpsecHash hash = IpsecHash::sha1;
    bool ah = false;  // the hash is carried by AH, not by ESP
    bool compression = false;
    uint16_t group = 0;                // of Diffie-Hellman, for perfect forward secrecy; 0: none
    std::chrono::seconds lifetime{0};  // 0: no limit in time
    uint32_t kilobytes = 0;            // 0: no limit in traffic

    bool operator==(const Phase2Proposal&) const = default;
};

// How the gateway's certificate is checked beyond its chain.
struct GatewayCertificateRules {
    // One of these names must be in it; empty: the gateway's address must be. Not checked if TLSSRVRVERIFYID is 0, or
    // if the certificate is one of the phone's maker.
    std::vector<std::string> names;
    bool mustNameAddress = false;  // the gateway's address must be in it in any case; only tests set this
    bool mustBeInDate = false;     // it must not have expired; one that is not valid yet is accepted
    int64_t today = 0;             // the last known time, in seconds since 1970; 0: the system's time counts
};

struct IkeTunnel {
    uint32_t gateway = 0;  // its address; the most significant byte is the first octet
    GatewayVendor vendor = GatewayVendor::other;
    IkeIdentity identity;
    SecretOctets secret;  // the octets of the pre-shared key; empty: none

    IkeMode mode = IkeMode::aggressive;
    IkeAuthentication authentication = IkeAuthentication::sharedSecretAndXauth;
    bool userFollows = false;  // the gateway asks for the user (XAUTH), although `authentication` does not say so
    uint16_t group = 2;        // of Diffie-Hellman in phase 1, by IKE's number
    std::vector<Phase1Proposal> phase1;  // the preferred one first
    std::chrono::seconds lifetime{0};    // of phase 1; 0: no limit in time
    uint32_t kilobytes = 0;              // of phase 1; 0: no limit in traffic

    std::vector<Phase2Proposal> phase2;  // for the SAs of the traffic; the preferred one first
    GatewayCertificateRules certificateRules;
    std::array<uint8_t, 6> phoneMac{};  // some gateways choose the phone's address by it
    // After each phase 1 the gateway must be asked for the phone's address in the tunnel: by the caller of
    // isakmp_start_xauth() if that function began the phase 1, otherwise by IKE.
    bool asksForAddress = false;
};

// The octets of a pre-shared key. `text` writes them as characters, or for GatewayVendor::none in hexadecimal digits,
// of which an odd last one is ignored. None: `text` is empty, too long, or not hexadecimal although it should be.
std::optional<Octets> ikeSecret(GatewayVendor vendor, const std::string& text);

std::string ike_get_app_version();  // how the phone names itself to the gateway
