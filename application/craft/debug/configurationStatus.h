// Lists the settings from settings files and DHCP options that the phone has refused because of a wrong value.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class ConfigurationStatus : public MenuScreen {
    MenuPage buildLines() override;
};
