// Lets the user start a backup or a restore of his data by hand.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CBackupRestore : public MenuScreen {
public:
    MenuPage buildLines() override;
};
