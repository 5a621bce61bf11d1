// Lists what the phone has refused in scripts and DHCP options: unknown settings, wrong values, changes that it does
// not permit, and faulty lines.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class ConfigurationStatus : public MenuScreen {
    MenuPage buildLines() override;
};
