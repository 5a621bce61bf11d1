#include "manager/vpn/screens/vpnFields.h"

#include <algorithm>

#include "core/text/utf8Text.h"

namespace {

// --- Which settings are needed ---

bool isVovora(const VpnKind& kind) {
    return kind.vendor == GatewayVendor::vovora;
}

bool isNotVovora(const VpnKind& kind) {
    return !isVovora(kind);
}

bool needsUser(const VpnKind& kind) {
    return needsUserPassword(kind.vendor, kind.authentication);
}

bool needsPassword(const VpnKind& kind) {
    using enum VpnPassword;
    const bool isTypedHere =
        kind.passwordKind == kept || kind.passwordKind == untilRestart || kind.passwordKind == untilVpnEnds;
    return needsUser(kind) && isTypedHere;
}

bool needsKey(const VpnKind& kind) {
    using enum VpnAuthentication;
    return isVovora(kind) ? kind.userAuthentication != VpnUserAuthentication::local
                          : kind.authentication == sharedSecret || kind.authentication == sharedSecretAndUser;
}

// --- Choices, with the numbers that the settings store ---

constexpr VpnChoice OFF_ON[] = {{0, TEXT_DISABLED}, {1, TEXT_ENABLED}};
constexpr VpnChoice VENDORS[] = {
#define PROFILE(...)
#define VENDOR(vendor, number, name, ...) {number, name},
#include "manager/data/gatewayVendors.inc"
#undef VENDOR
#undef PROFILE
};
constexpr VpnChoice ENCAPSULATIONS[] = {{0, u"4500-4500"}, {1, TEXT_DISABLED}, {2, u"2070-500"}, {4, u"RFC(500-500)"}};
constexpr VpnChoice YES_NO[] = {{1, TEXT_YES}, {2, TEXT_NO}};
constexpr VpnChoice AUTHENTICATIONS[] = {{3, u"PSK"},
                                         {4, TEXT_PSK_WITH_XAUTH},
                                         {5, TEXT_RSA_SIGNATURES_WITH_XAUTH},
                                         {6, TEXT_HYBRID_XAUTH},
                                         {7, TEXT_RSA_SIGNATURES}};
constexpr VpnChoice USER_AUTHENTICATIONS[] = {
    {1, TEXT_LOCAL_CREDENTIALS}, {2, TEXT_RADIUS_CREDENTIALS}, {3, u"Radius Secure ID"}, {4, u"Radius Axent"}};
constexpr VpnChoice USER_KINDS[] = {{1, TEXT_ANY}, {2, TEXT_1_USER}};
constexpr VpnChoice PASSWORD_KINDS[] = {{1, TEXT_SAVE_IN_FLASH},
                                        {2, TEXT_ERASE_ON_RESET},
                                        {3, TEXT_NUMERIC_OTP},
                                        {4, TEXT_ALPHA_NUMERIC_OTP},
                                        {5, TEXT_ERASE_ON_VPN_TERMINATION}};
constexpr VpnChoice IDENTITIES[] = {
    {1, u"IPV4_ADDR"}, {2, u"FQDN"}, {3, u"USER_FQDN"}, {9, u"DER_ASN1_DN"}, {11, u"KEY_ID"}};
constexpr VpnChoice EXCHANGES[] = {{1, TEXT_AGGRESSIVE}, {2, TEXT_ID_PROTECT}};
constexpr VpnChoice GROUPS[] = {{0, TEXT_NO_PFS}, {1, u"1"}, {2, u"2"}, {5, u"5"}, {14, u"14"}, {15, u"15"}};
constexpr VpnChoice CIPHERS[] = {{0, TEXT_ANY},   {1, u"AES-128"}, {2, u"3DES"}, {3, u"DES"},
                                 {4, u"AES-192"}, {5, u"AES-256"}, {6, u"None"}};
constexpr VpnChoice HASHES[] = {{0, TEXT_ANY}, {1, u"MD5"}, {2, u"SHA-1"}};
constexpr VpnChoice ON_OFF[] = {{1, TEXT_ENABLED}, {2, TEXT_DISABLED}};
constexpr VpnChoice OVER_TCP[] = {{0, TEXT_NEVER}, {1, TEXT_AUTO}, {2, TEXT_ALWAYS}};

constexpr std::span IKE_GROUPS = std::span(GROUPS).subspan(1);
constexpr std::span IKE_CIPHERS = std::span(CIPHERS).first(std::size(CIPHERS) - 1);

// --- Settings and steps ---

using enum VpnField::Entry;

// clang-format off
constexpr VpnField GENERAL[] = {
    {eDATA_NVVPNMODE,       u"VPN",                         choice, OFF_ON},
    {eDATA_NVVPNSVENDOR,    TEXT_VPN_VENDOR,                choice, VENDORS},
    {eDATA_NVSGIP,          TEXT_GATEWAY_ADDRESS,           text},
    {eDATA_NVEXTIPADD,      TEXT_EXTERNAL_PHONE_IP_ADDRESS, ipv4Address},
    {eDATA_NVEXTGIPADD,     TEXT_EXTERNAL_ROUTER,           ipv4Address},
    {eDATA_NVEXTNETMASK,    TEXT_EXTERNAL_SUBNET_MASK,      ipv4Address},
    {eDATA_NVEXTDNSSRVR,    TEXT_EXTERNAL_DNS_SERVER,       ipv4Address},
    {eDATA_NVVPNENCAPS,     TEXT_ENCAPSULATION,             choice, ENCAPSULATIONS},
    {eDATA_NVVPNCOPYTOS,    TEXT_COPY_TOS,                  choice, YES_NO},
};
constexpr VpnField AUTHENTICATION[] = {
    {eDATA_NVVPNAUTHTYPE,   TEXT_AUTH_TYPE,                 choice, AUTHENTICATIONS,      true, isNotVovora},
    {eDATA_VOVORAAUTH,      TEXT_AUTH_TYPE,                 choice, USER_AUTHENTICATIONS, true, isVovora},
};
constexpr VpnField USER[] = {
    {eDATA_NVVPNUSERTYPE,   TEXT_VPN_USER_TYPE,             choice, USER_KINDS,           true},
    {eDATA_NVVPNUSER,       TEXT_VPN_USER,                  text},
    {eDATA_NVVPNPSWDTYPE,   TEXT_PASSWORD_TYPE,             choice, PASSWORD_KINDS,       true},
};
constexpr VpnField PASSWORD[] = {
    {eDATA_NVVPNPSWD,       TEXT_USER_PASSWORD,             secret},
};
constexpr VpnField KEY[] = {
    {eDATA_NVIKEID,         TEXT_IKE_ID_GROUP_NAME,         text},
    {eDATA_NVIKEPSK,        TEXT_PRE_SHARED_KEY_PSK,        secret},
};
constexpr VpnField PHASE_1[] = {
    {eDATA_NVIKEIDTYPE,     TEXT_IKE_ID_TYPE,               choice, IDENTITIES},
    {eDATA_NVIKEXCHGMODE,   TEXT_IKE_XCHG_MODE,             choice, EXCHANGES},
    {eDATA_NVIKEDHGRP,      TEXT_IKE_DH_GROUP,              choice, IKE_GROUPS},
    {eDATA_NVIKEP1ENCALG,   TEXT_IKE_ENCRYPTION_ALG,        choice, IKE_CIPHERS},
    {eDATA_NVIKEP1AUTHALG,  PROMPT_IKE_AUTH_ALG,            choice, HASHES},
    {eDATA_NVIKECONFIGMODE, TEXT_IKE_CONFIG_MODE,           choice, ON_OFF},
};
constexpr VpnField PHASE_2[] = {
    {eDATA_NVPFSDHGRP,      TEXT_IPSEC_PFS_DH_GROUP,        choice, GROUPS},
    {eDATA_NVIKEP2ENCALG,   TEXT_IPSEC_ENCRYPTION_ALG,      choice, CIPHERS},
    {eDATA_NVIKEP2AUTHALG,  PROMPT_IPSEC_AUTH_ALG,          choice, HASHES},
    {eDATA_NVIPSECSUBNET,   TEXT_PROTECTED_NETWORK,         networks},
};
constexpr VpnField TCP[] = {
    {eDATA_NVIKEOVERTCP,    TEXT_IKE_OVER_TCP,              choice, OVER_TCP},
};

constexpr VpnStep STEPS[] = {
    {TEXT_GENERAL,        GENERAL,  nullptr, u"..."},
    {TEXT_AUTH_TYPE,      AUTHENTICATION},
    {PROMPT_USER_CRED,    USER,     needsUser},
    {TEXT_PASSWORD_ENTRY, PASSWORD, needsPassword},
    {u"IKE PSK",          KEY,      needsKey},
    {TEXT_IKE_PHASE_1,    PHASE_1},
    {TEXT_IKE_PHASE_2,    PHASE_2},
    {TEXT_IKE_OVER_TCP,   TCP},
};
// clang-format on

}  // namespace

VpnKind storedVpnKind() {
    return {static_cast<GatewayVendor>(setting<eDATA_NVVPNSVENDOR>()),
            static_cast<VpnAuthentication>(setting<eDATA_NVVPNAUTHTYPE>()),
            static_cast<VpnUserAuthentication>(setting<eDATA_VOVORAAUTH>()),
            static_cast<VpnPassword>(setting<eDATA_NVVPNPSWDTYPE>())};
}

std::span<const VpnStep> vpnSteps() {
    return STEPS;
}

std::u16string VpnField::shown(const std::string& value) const {
    if (entry == secret)
        return value.empty() ? u"" : u"********";
    if (entry != choice)
        return fromUtf8(value);
    const auto known =
        std::ranges::find(choices, value, [](const VpnChoice& each) { return std::to_string(each.value); });
    return known == choices.end() ? fromUtf8(value) : known->label.text();
}

// Also works for a value that is not among the choices.
std::string VpnField::next(const std::string& value) const {
    const auto above = std::ranges::find_if(
        choices, [current = std::atoi(value.c_str())](const VpnChoice& each) { return each.value > current; });
    return std::to_string((above == choices.end() ? choices.begin() : above)->value);
}
