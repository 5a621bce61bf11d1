// "About": the name of the product and its release.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CAbout : public MenuScreen {
public:
    MenuPage buildLines() override;
};
