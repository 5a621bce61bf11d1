/*
 * Provides two variants of the VPN settings pages, which differ in the right to change settings
 * and in what leaving does. In the craft menu, leaving notes a due restart in the session and
 * shows the parent screen; after the code, it gives up the focus and requests the reboot itself.
 */
#include "application/craft/procedures/vpnProcedure.h"

#include "application/craft/craftSession.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"
#include "core/process/reboot.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/vpn/screens/vpnSettingsPages.h"

namespace {

class CraftVpnSettingsPages : public VpnSettingsPages {
public:
    CraftVpnSettingsPages() : VpnSettingsPages([] { return VpnRight::mayChange; }) {}

private:
    void leave() override {
        // |= keeps a restart that another procedure has already made due.
        craftSession.restartIsDue |= vpnChangeIsDue;
        showParentScreen();
    }
};

class VpnSettingsPagesByCode : public VpnSettingsPages {
public:
    VpnSettingsPagesByCode() : VpnSettingsPages(vpnRight) {}

private:
    // If the pages were opened during startup (craftActiveFlag), that is still blocked, so the phone must restart.
    void leave() override {
        releaseFocus(UIAPP_CRAFT);
        if (vpnChangeIsDue || craftActiveFlag)
            rebootBetweenCalls("Button User initiated REBOOT from VPNConfig");
    }
};

}  // namespace

std::unique_ptr<MenuScreen> makeVpnProcedure() {
    return std::make_unique<CraftVpnSettingsPages>();
}

std::unique_ptr<MenuScreen> makeVpnProcedureByCode() {
    return std::make_unique<VpnSettingsPagesByCode>();
}
