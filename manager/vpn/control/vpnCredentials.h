// Knows the user's name and password for the gateway, or asks the user for them.
#pragma once

#include "manager/vpn/control/screens/vpnProgress.h"
#include "manager/vpn/ike/ikeListener.h"
#include "manager/vpn/settings/vpnSettings.h"

// Create one for each login. What the user types goes into `settings`. All but a passcode also counts for later logins.
class VpnCredentials {
public:
    // `asksAfterRefusal`: when the gateway refuses the password, the user is asked for another one.
    VpnCredentials(VpnSettings& settings, VpnProgress& progress, bool asksAfterRefusal = true)
        : m_settings(settings), m_progress(progress), m_asksAfterRefusal(asksAfterRefusal) {}

    // If the gateway wants a user at all, asks for what is missing, and waits for it. False: the user has not typed it.
    bool ensure();

    // Fills in the reply to a gateway that asks for name and password; may wait for the user. A gateway that asks again
    // after it has got the password has refused it. False: there is no other password, and the reply is a refusal.
    bool answer(XauthRequest& request);

private:
    bool ensureBoth(bool isRefused);
    // At `takeKnownAt` a known name or password counts as typed.
    bool ensureUserName(bool isRefused, Deadline takeKnownAt);
    bool ensurePassword(bool isRefused, Deadline takeKnownAt);

    VpnSettings& m_settings;
    VpnProgress& m_progress;
    const bool m_asksAfterRefusal;
    bool m_hasAnswered = false;
};

// Fills in the reply from the settings, and asks nobody. True: the gateway has asked for the password.
bool CompleteXAuthReq(XauthRequest& request, const VpnSettings& settings);
void refuseXauth(XauthRequest& request);  // makes the reply a refusal, after which the gateway gives up
