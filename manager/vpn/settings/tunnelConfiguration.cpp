#include "manager/vpn/settings/tunnelConfiguration.h"

#include <openssl/evp.h>

#include <algorithm>

#include "core/net/ipv6Address.h"
#include "manager/config/attach/tunnelAddress.h"
#include "manager/encryption/hmacSha1.h"
#include "manager/vpn/ike/certificates/distinguishedName.h"
#include "manager/vpn/ike/certificates/phoneCredential.h"
#include "manager/vpn/settings/knownTime.h"
#include "platform/network/interface.h"
#include "platform/octets/octetReader.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr size_t SHA1_OCTETS = 20;

std::string lowerCase(std::string text) {
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return text;
}

Octets sha1(const std::string& text) {
    Octets digest(SHA1_OCTETS);
    EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_sha1(), nullptr);
    return digest;
}

// Vovora's gateways identify the user or the group by a name. Only hashes of this name and of the secret are sent.
struct VovoraLogin {
    explicit VovoraLogin(const VpnSettings& settings)
        : isLocal(settings.userAuthentication == VpnUserAuthentication::local),
          name(lowerCase(isLocal ? settings.user : settings.groupName)),
          secret(isLocal ? settings.password : settings.secret) {}

    Octets key() const {
        HmacSha1 hmac;
        HmacSha1::Digest digest{};
        hmac.setKey(sha1(secret));
        hmac.compute({octetsOf(name)}, digest);
        return {digest.begin(), digest.end()};
    }
    IkeIdentity identity(IkeIdentityType type) const {
        constexpr size_t GROUP_HASH_OCTETS = 24;
        IkeIdentity identity{type, sha1(name)};
        identity.data.resize(isLocal ? SHA1_OCTETS : GROUP_HASH_OCTETS);
        return identity;
    }

    const bool isLocal;
    const std::string name, secret;
};

std::vector<Phase1Proposal> phase1Proposals(int cipher, int hash) {
    // The settings number the ciphers in this order, from 1. With 0 ("any") all are proposed in the same order.
    constexpr Phase1Proposal CIPHERS[] = {
        {IkeCipher::aes, 16}, {IkeCipher::tripleDes}, {IkeCipher::des}, {IkeCipher::aes, 24}, {IkeCipher::aes, 32}};
    constexpr IkeHash HASHES[] = {IkeHash::sha1, IkeHash::md5};
    std::vector<Phase1Proposal> proposals;
    for (int number = 1; number <= static_cast<int>(std::size(CIPHERS)); number++)
        for (const IkeHash proposed : HASHES)
            if ((cipher == 0 || cipher == number) && (hash == 0 || hash == static_cast<int>(proposed))) {
                proposals.push_back(CIPHERS[number - 1]);
                proposals.back().hash = proposed;
            }
    return proposals;
}

std::vector<Phase2Proposal> phase2Proposals(const VpnSettings& settings) {
    struct Cipher {
        EspCipher cipher;
        uint8_t keyBytes;
    };
    constexpr Cipher CIPHERS[] = {{EspCipher::aes, 16}, {EspCipher::tripleDes, 0}, {EspCipher::des, 0},
                                  {EspCipher::aes, 24}, {EspCipher::aes, 32},      {EspCipher::null, 0}};
    std::vector<Phase2Proposal> proposals;
    for (int number = 1; number <= static_cast<int>(std::size(CIPHERS)); number++)
        for (const IpsecHash hash : {IpsecHash::md5, IpsecHash::sha1})
            if ((settings.phase2Cipher == 0 || settings.phase2Cipher == number) &&
                (settings.phase2Hash == 0 || settings.phase2Hash == static_cast<int>(hash)))
                proposals.push_back({.cipher = CIPHERS[number - 1].cipher,
                                     .keyBytes = CIPHERS[number - 1].keyBytes,
                                     .hash = hash,
                                     .group = static_cast<uint16_t>(settings.ipsecGroup),
                                     .lifetime = settings.phase2Life});
    return proposals;
}

IkeAuthentication authenticationOf(const VpnSettings& settings) {
    const bool withUser = VPNXauthUserNeeded(settings);
    switch (settings.authentication) {
        case VpnAuthentication::sharedSecretAndUser:
            return withUser ? IkeAuthentication::sharedSecretAndXauth : IkeAuthentication::sharedSecret;
        case VpnAuthentication::signaturesAndUser:
            return withUser ? IkeAuthentication::rsaSignaturesAndXauth : IkeAuthentication::rsaSignatures;
        case VpnAuthentication::hybrid:
            return IkeAuthentication::hybrid;
        case VpnAuthentication::signatures:
            return IkeAuthentication::rsaSignatures;
        default:
            return IkeAuthentication::sharedSecret;
    }
}

// The default group name is neither an address nor the name in a certificate. The phone then uses its own.
Octets addressIdentity(const std::string& typed) {
    const uint32_t address = parseIPv4(typed).value_or(0);
    return OctetWriter().u32(address == 0 ? outsideAddress().address : address).take();
}

std::optional<Octets> derIdentity(const VpnSettings& settings) {
    const auto typed = pkiASCIItoDER(settings.groupName), nobody = pkiASCIItoDER("");
    return typed == nobody && settings.usesSignatures() ? pki_get_my_subject_der() : typed;
}

std::optional<IkeIdentity> identityOf(const VpnSettings& settings) {
    if (settings.isVovora())
        return VovoraLogin(settings).identity(settings.identityType);
    if (settings.authentication == VpnAuthentication::hybrid)
        return IkeIdentity{IkeIdentityType::userName, octetsOfText(settings.user)};
    if (settings.identityType == IkeIdentityType::address)
        return IkeIdentity{IkeIdentityType::address, addressIdentity(settings.groupName)};
    if (settings.identityType != IkeIdentityType::derName)
        return IkeIdentity{settings.identityType, octetsOfText(settings.groupName)};
    const auto name = derIdentity(settings);
    return name ? std::optional(IkeIdentity{IkeIdentityType::derName, *name}) : std::nullopt;
}

std::optional<Octets> secretOf(const VpnSettings& settings) {
    if (settings.isVovora())
        return VovoraLogin(settings).key();
    if (settings.usesSignatures() || settings.authentication == VpnAuthentication::hybrid)
        return Octets{};
    return ikeSecret(settings.vendor, settings.secret);
}

}  // namespace

std::optional<IkeTunnel> BuildIkeCfgFromVPNConfig(const VpnSettings& settings, uint32_t gateway) {
    const auto identity = identityOf(settings);
    const auto secret = secretOf(settings);
    if (!identity || !secret) {
        vpnSetLastError(identity ? VpnError::badPhase1Policy : VpnError::noPhoneCertificate, "IKECFG");
        return std::nullopt;
    }
    IkeTunnel tunnel{.gateway = gateway,
                     .vendor = settings.vendor,
                     .identity = *identity,
                     .secret = *secret,
                     .mode = settings.mode,
                     .authentication = authenticationOf(settings),
                     .xauthFollows = settings.isVovora() && settings.userAuthentication != VpnUserAuthentication::local,
                     .group = static_cast<uint16_t>(settings.ikeGroup),
                     .phase1 = phase1Proposals(settings.phase1Cipher, settings.phase1Hash),
                     .lifetime = settings.phase1Life,
                     .phase2 = phase2Proposals(settings),
                     .requestsAddress = settings.requestsAddress};
    tunnel.certificateRules.names = settings.gatewayNames();
    if (const auto today = GetLastKnownDateTime()) {
        tunnel.certificateRules.mustBeInDate = true;
        tunnel.certificateRules.today = *today;
    }
    uint8_t mac[6];
    get_interface_mac(mac);
    std::ranges::copy(mac, tunnel.phoneMac.begin());
    return tunnel;
}
