// Two menus whose rows only lead to other screens. The main list itself is CAMainMenu (mainList.h).
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

// "Options & Settings", or "Phone Settings" if an administrator has made the main list.
class CMainMenu : public MenuScreen {
public:
    MenuPage buildLines() override;
    bool controlScreen(int key) override;  // the left and right keys lead back to the main list
};

// "Advanced Options".
class CAdvancedMenu : public MenuScreen {
public:
    MenuPage buildLines() override;
};
