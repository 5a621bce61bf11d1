// Asks the user whether he really wants to log out, and the task that then does it.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CLogoffOptions : public MenuScreen {
public:
    MenuPage buildLines() override;
    bool take(const TaskMessage& message) override;

private:
    void confirm();
};

int tOptionLogOff();
