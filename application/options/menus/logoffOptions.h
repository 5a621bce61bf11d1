// "Log Out": asks the user to confirm it, and refuses it while there is a call. A task of its own then logs the user
// off, since that may take a while. A user whose login comes from a USB drive is told to remove the drive instead.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CLogoffOptions : public MenuScreen {
public:
    MenuPage buildLines() override;
    // The question closes when a call rings or the phone goes off hook, since the log-out would end the call.
    bool handle(const TaskMessage& message) override;

private:
    void confirm();
};

int tOptionLogOff();  // the body of that task, for taskTable.cpp
