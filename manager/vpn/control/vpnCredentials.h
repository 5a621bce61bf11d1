// Provides the user's name and password for the gateway, from the settings or by asking the user.
#pragma once

#include "manager/vpn/control/screens/vpnProgress.h"
#include "manager/vpn/ike/ikeListener.h"
#include "manager/vpn/settings/vpnSettings.h"

// Create one for each login. What the user types is stored in `settings`, and kept for later logins unless it is a
// passcode.
class VpnCredentials {
public:
    // `asksAfterRefusal` is whether to ask the user for another password when the gateway refuses one.
    VpnCredentials(VpnSettings& settings, VpnProgress& progress, bool asksAfterRefusal = true)
        : m_settings(settings), m_progress(progress), m_asksAfterRefusal(asksAfterRefusal) {}

    // If the gateway requires a user, prompts for a missing name or password and blocks until it is entered. Returns
    // false if the user has not entered it.
    bool ensure();

    // Fills in the reply to a gateway that asks for name and password; may block on the user. A gateway that asks again
    // after it has received the password has refused it. Returns false if there is no other password; the reply is then
    // a refusal.
    bool answer(XauthRequest& request);

private:
    bool ensureBoth(bool isRefused);
    // When `acceptDefaultAt` has passed, a stored name or password is treated as entered.
    bool ensureUserName(bool isRefused, Deadline acceptDefaultAt);
    bool ensurePassword(bool isRefused, Deadline acceptDefaultAt);

    VpnSettings& m_settings;
    VpnProgress& m_progress;
    const bool m_asksAfterRefusal;
    bool m_hasAnswered = false;
};

// Fills in the reply from the settings, without asking the user. Returns whether the gateway has asked for the
// password.
bool CompleteXAuthReq(XauthRequest& request, const VpnSettings& settings);
void refuseXauth(XauthRequest& request);  // makes the reply a refusal, after which the gateway gives up
