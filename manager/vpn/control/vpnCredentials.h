// The user's name and password, as far as the gateway wants them: known, or asked for.
#pragma once

#include "manager/vpn/control/screens/vpnProgress.h"
#include "manager/vpn/ike/ikeOwner.h"
#include "manager/vpn/settings/vpnSettings.h"

class VpnCredentials {
public:
    VpnCredentials(VpnSettings& settings, VpnProgress& progress, bool asksAfterRefusal = true)
        : m_settings(settings), m_progress(progress), m_asksAfterRefusal(asksAfterRefusal) {}

    bool ensure();  // asks for what is missing. False: nobody has typed it
    // Of one phase 1: the gateway asks again when it has refused the first answer. False: there is none, and the reply
    // says so.
    bool answer(XauthRequest& request);

private:
    bool ensureBoth(bool isRefused);
    bool ensureUserName(bool isRefused, Deadline confirmed);
    bool ensurePassword(bool isRefused, Deadline confirmed);

    VpnSettings& m_settings;
    VpnProgress& m_progress;
    const bool m_asksAfterRefusal;
    bool m_hasAnswered = false;
};

// The reply's values: without a question to the user, and to a request that nobody answers. The first tells whether the
// password is among them.
bool CompleteXAuthReq(XauthRequest& request, const VpnSettings& settings);
void refuseXauth(XauthRequest& request);
