// ADDR: the phone's addresses and its VLAN, each of which can be entered by hand.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class AddressProcedure : public MenuScreen {
public:
    MenuPage buildLines() override;

private:
    MenuAction enters(int label);
};
