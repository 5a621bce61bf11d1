// TEST: shows one colour on the whole display for five seconds. The lights of the phone and its button modules are
// switched on by turns until the technician leaves the screen. While the phone starts, the soft key "Test" does
// nothing.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"
#include "core/timers/messageTimer.h"

class SelfTest : public MenuScreen {
public:
    MenuPage buildLines() override;
    void close() override;                             // ends the test
    bool controlScreen(int key) override;              // ignores all keys during the test of the display
    bool handle(const TaskMessage& message) override;  // does the next step of the test

private:
    enum class State { offered, running, passed };  // of the display test; passed: the five seconds are over

    void start();
    // Lights one group and puts the others out: in steps 0 and 1 the phone's own two, then two for each module.
    void lightGroup(int step);
    static constexpr int NONE = -1;
    static void lightModules(int lit);  // lights only this group of the modules, from 0; NONE: no group
    void endDisplayTest();

    State m_state = State::offered;
    MessageTimer m_nextStep;
    MessageTimer m_displayTest;
};
