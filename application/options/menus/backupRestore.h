// Lets the user back up or restore their data now. The phone also does both by itself.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CBackupRestore : public MenuScreen {
public:
    MenuPage buildLines() override;
};
