#include "application/craft/procedures/vpnProcedure.h"

#include "application/craft/craftSession.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"
#include "core/process/reboot.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/vpn/screens/vpnWalk.h"

namespace {

class CraftVpnWalk : public VpnWalk {
public:
    CraftVpnWalk() : VpnWalk([] { return VpnRight::mayChange; }) {}

private:
    void leave() override {
        craftSession.restartIsDue |= vpnChangeIsDue;
        showParentScreen();
    }
};

class VpnMenu : public VpnWalk {
public:
    VpnMenu() : VpnWalk(vpnRight) {}

private:
    // While the pages are open, the start of the phone waits. A restart lets it begin again.
    void leave() override {
        releaseFocus(UIAPP_CRAFT);
        if (vpnChangeIsDue || craftActiveFlag)
            rebootBetweenCalls("Button User initiated REBOOT from VPNConfig");
    }
};

}  // namespace

std::unique_ptr<MenuScreen> makeVpnProcedure() {
    return std::make_unique<CraftVpnWalk>();
}

std::unique_ptr<MenuScreen> makeVpnMenu() {
    return std::make_unique<VpnMenu>();
}
