// TEST: shows one colour on the whole display for five seconds. The lights of the phone and its button modules are
// switched on by turns until the technician leaves the screen. There is no test while the phone starts.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"
#include "core/timers/messageTimer.h"

class SelfTest : public MenuScreen {
public:
    MenuPage buildLines() override;
    void close() override;                           // ends the test
    bool controlScreen(int key) override;            // ignores all keys during the test of the display
    bool take(const TaskMessage& message) override;  // does the next step of the test

private:
    enum class State { offered, running, passed };  // of the display test

    void begin();
    void lightGroup(int step);
    // A module has two groups of lamps. `lit` counts the groups of all modules from 0.
    static constexpr int NONE = -1;
    static void lightModules(int lit);
    void endDisplayTest();

    State m_state = State::offered;
    MessageTimer m_nextStep;
    MessageTimer m_displayTest;
};
