// VIEW: four read-only tabs with the model, the release and the settings of the phone.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class ViewProcedure : public MenuScreen {
public:
    MenuPage buildLines() override;
    bool controlScreen(int key) override;  // left and right switch tabs

private:
    int m_tab = 0;
};
