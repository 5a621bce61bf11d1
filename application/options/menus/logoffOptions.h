// Asks the user whether he really wants to log out, and the task that then does it.
#pragma once

#include "application/options/optScreen.h"

class CLogoffOptions : public COptScreen {
public:
    OptionPage buildLines() override;
    bool take(const TaskMessage& message) override;

private:
    void confirm();
};

int tOptionLogOff();
