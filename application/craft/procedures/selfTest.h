// TEST: the phone's lights in turn until the user has seen enough, and for a while one colour on the whole display.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"
#include "core/timers/messageTimer.h"

class SelfTest : public MenuScreen {
public:
    MenuPage buildLines() override;
    void close() override;
    bool controlScreen(int key) override;
    bool take(const TaskMessage& message) override;

private:
    enum class State { offered, running, passed };

    void begin();
    void lightGroup(int step);
    static constexpr int NONE = -1;
    static void lightModules(int lit);  // half of one, counted through all of them
    void endDisplayTest();

    State m_state = State::offered;
    MessageTimer m_nextStep;
    MessageTimer m_displayTest;
};
