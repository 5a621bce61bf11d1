// VIEW: four tabs that show the model, the release and the settings of the phone. Nothing can be changed here.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class ViewProcedure : public MenuScreen {
public:
    MenuPage buildLines() override;
    bool controlScreen(int key) override;  // left and right change the tab

private:
    int m_tab = 0;
};
