// ADDR: shows the addresses of the phone and its servers, and the VLAN. The technician can type another value for each.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class AddressProcedure : public MenuScreen {
public:
    MenuPage buildLines() override;

private:
    MenuAction enters(int label);
};
