// Two menus whose rows open other screens. The main list itself is CAMainMenu (mainList.h).
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

// "Options & Settings", or "Phone Settings" if the main list is an administrator's.
class CMainMenu : public MenuScreen {
public:
    MenuPage buildLines() override;
    bool controlScreen(int key) override;  // left and right return to the main list
};

// "Advanced Options".
class CAdvancedMenu : public MenuScreen {
public:
    MenuPage buildLines() override;
};
