// Lists the settings from settings files and DHCP options that the phone has refused: it does not know the setting, the
// value is wrong, or the phone does not permit the change.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class ConfigurationStatus : public MenuScreen {
    MenuPage buildLines() override;
};
