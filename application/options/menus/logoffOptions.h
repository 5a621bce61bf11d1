// "Log Out": asks for confirmation, and is refused during a call. A separate task then logs the user off, since that
// may take a while. Users who have logged in with a USB drive are asked to remove it instead.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CLogoffOptions : public MenuScreen {
public:
    MenuPage buildLines() override;
    // Closes the page when a call rings or the phone goes off hook, since the log-out would end the call.
    bool handle(const TaskMessage& message) override;

private:
    void confirm();
};

int tOptionLogOff();  // the entry point of that task, for taskTable.cpp
