// TEST: fills the display with one colour for five seconds, and switches the lamps of the phone and its button modules
// on in turn until the technician closes the screen. During startup, the soft key "Test" does nothing.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"
#include "core/timers/messageTimer.h"

class SelfTest : public MenuScreen {
public:
    MenuPage buildLines() override;
    void close() override;                             // ends the test
    bool controlScreen(int key) override;              // ignores all keys during the display test
    bool handle(const TaskMessage& message) override;  // executes the next step of the test

private:
    enum class State { idle, running, passed };  // of the display test, which passes after five seconds

    void start();
    // Switches only one group of lamps on: in steps 0 and 1 the phone's own two, then two for each module.
    void lightGroup(int step);
    static constexpr int NONE = -1;
    static void lightModules(int lit);  // switches only this group of the modules on, from 0, or NONE
    void endDisplayTest();

    State m_state = State::idle;
    MessageTimer m_nextStep;
    MessageTimer m_displayTest;
};
