// "Log Out": asks the user to confirm it. A task of its own then logs the user off, since that may take a while. A user
// whose login comes from a USB drive is told to remove the drive instead.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CLogoffOptions : public MenuScreen {
public:
    MenuPage buildLines() override;
    // A ringing call or a lifted handset closes the question, since the log-out would end the call.
    bool take(const TaskMessage& message) override;

private:
    void confirm();
};

int tOptionLogOff();  // the body of that task, for taskTable.cpp
