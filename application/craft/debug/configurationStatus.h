// The settings that a settings file or a DHCP option wanted to set and the phone refused.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class ConfigurationStatus : public MenuScreen {
    MenuPage buildLines() override;
};
