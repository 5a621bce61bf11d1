// The configuration of a tunnel for IKE: authentication, proposals and identity. It comes from the phone's settings
// (manager/vpn/settings/tunnelConfiguration.h) or from the gateway itself (manager/vpn/download/ccdPolicy.h).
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

// The next enumerators have the values of RFC 2407 to 2409 and the XAUTH draft.
enum class IkeMode : uint8_t { main = 2, aggressive = 4 };
enum class IkeCipher : uint16_t { des = 1, tripleDes = 5, aes = 7 };
enum class IkeHash : uint16_t { md5 = 1, sha1 = 2 };
enum class IkeAuthentication : uint16_t {
    sharedSecret = 1,  // a pre-shared key
    rsaSignatures = 3,
    hybrid = 64221,  // the gateway authenticates with a certificate, the phone only with XAUTH
    sharedSecretAndXauth = 65001,
    rsaSignaturesAndXauth = 65005,
};
enum class IkeIdentityType : uint8_t {
    address = 1,
    name = 2,      // FQDN
    userName = 3,  // user FQDN, such as user@host
    derName = 9,   // the distinguished name of a certificate, in DER
    keyId = 11,    // opaque octets, such as a group name
};

// The phone's identity in phase 1.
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
    std::optional<EspCipher> cipher = EspCipher::aes;  // std::nullopt for AH without ESP, and so without encryption
    uint8_t keyBytes = 0;                              // of AES: 16, 24 or 32
    IpsecHash hash = IpsecHash::sha1;
    bool ah = false;  // AH authenticates the packets, not ESP
    bool compression = false;
    uint16_t group = 0;                // Diffie-Hellman group for perfect forward secrecy; 0 for none
    std::chrono::seconds lifetime{0};  // 0 for no limit in time
    uint32_t kilobytes = 0;            // 0 for no limit in traffic

    bool operator==(const Phase2Proposal&) const = default;
};

// How the gateway's certificate is checked besides its chain.
struct GatewayCertificateRules {
    // The certificate must contain one of these names, or the gateway's address if there are none. Not checked if
    // TLSSRVRVERIFYID is 0, or if the phone's manufacturer has issued the certificate.
    std::vector<std::string> names;
    bool mustNameAddress = false;  // the certificate must contain the gateway's address in any case; only set by tests
    bool mustBeInDate = false;     // an expired certificate is refused; one that is not valid yet is accepted
    int64_t today = 0;             // the last known time, in seconds since 1970; 0 for the system's time
};

struct IkeTunnel {
    uint32_t gateway = 0;  // its address, in host byte order
    GatewayVendor vendor = GatewayVendor::other;
    IkeIdentity identity;
    SecretOctets secret;  // the pre-shared key; may be empty

    IkeMode mode = IkeMode::aggressive;
    IkeAuthentication authentication = IkeAuthentication::sharedSecretAndXauth;
    bool xauthFollows = false;           // the gateway uses XAUTH although `authentication` does not include it
    uint16_t group = 2;                  // the Diffie-Hellman group of phase 1
    std::vector<Phase1Proposal> phase1;  // in order of preference
    std::chrono::seconds lifetime{0};    // of the phase 1 SA; 0 for no limit in time
    uint32_t kilobytes = 0;              // of the phase 1 SA; 0 for no limit in traffic

    std::vector<Phase2Proposal> phase2;  // for the IPsec SAs, in order of preference
    GatewayCertificateRules certificateRules;
    std::array<uint8_t, 6> phoneMac{};  // some gateways assign the phone's address by it
    // The phone must request its address in the tunnel after each phase 1. The caller of isakmp_start_xauth() does so
    // if that function has initiated phase 1, otherwise IKE does.
    bool requestsAddress = false;
};

// Parses a pre-shared key from the settings: plain text, or hexadecimal digits for GatewayVendor::none, where an odd
// last digit is ignored. Returns std::nullopt if `text` is empty, too long or not hexadecimal where it must be.
std::optional<Octets> ikeSecret(GatewayVendor vendor, const std::string& text);

std::string ike_get_app_version();  // the phone's APPLICATION_VERSION for the gateway
