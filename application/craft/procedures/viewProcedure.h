// VIEW: what the phone is and how it is set up, on four tabs that only show.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class ViewProcedure : public MenuScreen {
public:
    MenuPage buildLines() override;
    bool controlScreen(int key) override;

private:
    int m_tab = 0;
};
