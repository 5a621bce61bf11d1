// Lets the user back up or restore their data manually. The phone also does both automatically.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CBackupRestore : public MenuScreen {
public:
    MenuPage buildLines() override;
};
