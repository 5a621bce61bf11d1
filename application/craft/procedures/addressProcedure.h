// ADDR: shows and changes the addresses of the phone and its servers, and its VLAN settings.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class AddressProcedure : public MenuScreen {
public:
    MenuPage buildLines() override;

private:
    MenuAction enters(int label);  // opens the page for a new address; `label` is the text id of its row
};
