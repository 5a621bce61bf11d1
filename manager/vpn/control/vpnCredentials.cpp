#include "manager/vpn/control/vpnCredentials.h"

#include <openssl/evp.h>

#include <algorithm>

#include "manager/vpn/control/screens/vpnPrompts.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr uint16_t RADIUS_CHAP = 1;

IkeAttribute* find(IkeAttributes& attributes, std::initializer_list<uint16_t> types) {
    for (const uint16_t type : types)
        for (IkeAttribute& attribute : attributes)
            if (attribute.type == type)
                return &attribute;
    return nullptr;
}

// Returns the attribute of the reply that carries the password, or nullptr if there is none. With Axent this is never
// XAUTH_USER_PASSWORD, which is removed from the reply.
IkeAttribute* choosePasswordAttribute(IkeAttributes& reply, const VpnSettings& settings) {
    const bool isAxent =
        settings.vendor == GatewayVendor::vovora && settings.userAuthentication == VpnUserAuthentication::axent;
    if (isAxent)
        std::erase_if(reply, [](const IkeAttribute& attribute) { return attribute.type == XAUTH_USER_PASSWORD; });
    return find(reply, {XAUTH_USER_PASSWORD, XAUTH_PASSCODE, XAUTH_NEXT_PIN, XAUTH_ANSWER});
}

Octets chapResponse(const XauthRequest& request, const std::string& password, const Octets& challenge) {
    const auto identifier = static_cast<uint8_t>(request.identifier);
    Octets hashed{identifier};
    hashed.insert(hashed.end(), password.begin(), password.end());
    hashed.insert(hashed.end(), challenge.begin(), challenge.end());
    Octets response(17, identifier);
    EVP_Digest(hashed.data(), hashed.size(), response.data() + 1, nullptr, EVP_md5(), nullptr);
    return response;
}

// The reply to a Vovora gateway must name the kind of authentication.
void fillVovoraType(IkeAttribute* type, IkeAttribute* password, VpnUserAuthentication authentication) {
    constexpr uint16_t RADIUS = 1, SECURE_ID = 5, AXENT = 6, SECURE_ID_PASSWORD = 16;
    if (!type)
        return;
    const uint16_t value = authentication == VpnUserAuthentication::radius     ? RADIUS
                           : authentication == VpnUserAuthentication::secureId ? SECURE_ID
                           : authentication == VpnUserAuthentication::axent    ? AXENT
                                                                               : 0;
    type->value = OctetWriter().u16(value).take();
    if (authentication == VpnUserAuthentication::secureId && password)
        password->type = SECURE_ID_PASSWORD;
}

}  // namespace

bool VpnCredentials::ensure() {
    return !VPNXauthUserNeeded(m_settings) || ensureBoth(false);
}

bool VpnCredentials::ensureBoth(bool isRefused) {
    const Deadline acceptDefaultAt = LOGIN_INTERVAL;
    return ensureUserName(isRefused, acceptDefaultAt) && ensurePassword(isRefused, acceptDefaultAt);
}

bool VpnCredentials::ensureUserName(bool isRefused, Deadline acceptDefaultAt) {
    const bool isAsked =
        m_settings.user.empty() || (m_settings.asksForUserToo && (m_settings.password.empty() || isRefused));
    if (!isAsked)
        return true;
    const VpnProgress::Pause pause(m_progress);
    const auto user = VPNAskUserName(m_settings, acceptDefaultAt);
    if (!user) {
        vpnSetLastError(VpnError::wrongUser, "VPNAPP");
        return false;
    }
    if (*user != m_settings.user) {
        m_settings.password.clear();
        SetVPNPasswordInMemory("");  // it belongs to the previous user name
    }
    m_settings.user = *user;
    SetVPNUserName(*user);
    return true;
}

bool VpnCredentials::ensurePassword(bool isRefused, Deadline acceptDefaultAt) {
    if (!m_settings.password.empty() && !isRefused)
        return true;
    const VpnProgress::Pause pause(m_progress);
    const auto password = VPNAskPassword(m_settings, acceptDefaultAt);
    if (!password) {
        vpnSetLastError(VpnError::wrongUser, "VPNAPP");
        return false;
    }
    m_settings.password = *password;
    if (!m_settings.isPasscode())
        SetVPNPassword(*password);
    return true;
}

bool VpnCredentials::answer(XauthRequest& request) {
    const bool asksForPassword = choosePasswordAttribute(request.reply, m_settings);
    if (m_settings.password.empty() || m_hasAnswered) {
        const bool mayAskUser = m_asksAfterRefusal || !m_hasAnswered;
        if (!mayAskUser || !ensureBoth(true)) {
            refuseXauth(request);
            return false;
        }
        if (m_settings.vendor == GatewayVendor::juniper && !asksForPassword)
            m_settings.user = m_settings.password;
    }
    CompleteXAuthReq(request, m_settings);
    m_hasAnswered = m_hasAnswered || asksForPassword;
    return true;
}

bool CompleteXAuthReq(XauthRequest& request, const VpnSettings& settings) {
    constexpr size_t VERSION_OCTETS = 50;
    if (IkeAttribute* version = find(request.reply, {APPLICATION_VERSION})) {
        version->value = octetsOfText(ike_get_app_version());
        version->value.resize(VERSION_OCTETS);
    }
    if (IkeAttribute* name = find(request.reply, {XAUTH_USER_NAME}))
        name->value = octetsOfText(settings.user);
    IkeAttribute* password = choosePasswordAttribute(request.reply, settings);
    const IkeAttribute* challenge = find(request.requested, {XAUTH_CHALLENGE});
    const IkeAttribute* type = find(request.requested, {XAUTH_TYPE});
    const bool isVovora = settings.vendor == GatewayVendor::vovora;  // its XAUTH types have other numbers
    const bool isChap =
        !isVovora && challenge && type && OctetReader(type->value).number(type->value.size()) == RADIUS_CHAP;
    if (password)
        password->value =
            isChap ? chapResponse(request, settings.password, challenge->value) : octetsOfText(settings.password);
    if (isVovora)
        fillVovoraType(find(request.reply, {XAUTH_TYPE}), password, settings.userAuthentication);
    return password != nullptr;
}

void refuseXauth(XauthRequest& request) {
    constexpr uint16_t REFUSAL = 20;
    request.reply = {{XAUTH_STATUS, {0, 0}}, {REFUSAL, {0, 0}}};
}
