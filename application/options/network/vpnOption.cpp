#include "application/options/network/vpnOption.h"

#include "application/options/optionScreenId.h"
#include "core/process/reboot.h"
#include "manager/vpn/screens/vpnAccess.h"

namespace {

class OptionsVpnSettingsPages : public VpnSettingsPages {
public:
    OptionsVpnSettingsPages() : VpnSettingsPages(vpnRight) {}

private:
    void leave() override {
        restartIfVpnChanged();
        showScreen(OptionScreenId::mainList);
    }
};

}  // namespace

std::unique_ptr<MenuScreen> makeVpnSettings() {
    return std::make_unique<VpnAccess>(
        [] { return std::unique_ptr<MenuScreen>(std::make_unique<OptionsVpnSettingsPages>()); });
}

void restartIfVpnChanged() {
    if (vpnChangeIsDue)
        rebootBetweenCalls("Key user initiated REBOOT in VPNConfigOption");
}
