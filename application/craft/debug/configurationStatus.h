// Lists what the phone has rejected in scripts and DHCP options: unknown settings, invalid values, changes that are not
// permitted, and malformed lines.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class ConfigurationStatus : public MenuScreen {
    MenuPage buildLines() override;
};
