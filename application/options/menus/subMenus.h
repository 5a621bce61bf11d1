// "Options & Settings" and "Advanced Options": menus whose rows only lead to other screens.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CMainMenu : public MenuScreen {
public:
    MenuPage buildLines() override;
    bool controlScreen(int key) override;
};

class CAdvancedMenu : public MenuScreen {
public:
    MenuPage buildLines() override;
};
