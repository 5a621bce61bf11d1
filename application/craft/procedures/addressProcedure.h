// ADDR: shows the addresses of the phone and its servers, and the settings of its VLAN. The technician can change each.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class AddressProcedure : public MenuScreen {
public:
    MenuPage buildLines() override;

private:
    MenuAction enters(int label);  // asks for a new address; `label` is the text id of its row
};
