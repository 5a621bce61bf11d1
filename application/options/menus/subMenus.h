// "Options & Settings" and "Advanced Options": menus whose rows only lead to other screens.
#pragma once

#include "application/options/optScreen.h"

class CMainMenu : public COptScreen {
public:
    OptionPage buildLines() override;
    bool controlScreen(int key) override;
};

class CAdvancedMenu : public COptScreen {
public:
    OptionPage buildLines() override;
};
