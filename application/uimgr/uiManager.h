// Takes the messages of the task "tUIMgr" one after the other and does what is due in time.
#pragma once

#include <deque>

#include "application/uimgr/focus.h"
#include "application/uimgr/keyRouter.h"
#include "application/uimgr/loginNotice.h"
#include "application/uimgr/outbox.h"
#include "application/uimgr/textMode.h"
#include "core/messages/taskMessage.h"

class UiManager {
public:
    using Clock = std::chrono::steady_clock;

    void take(const TaskMessage& message);
    void checkTime(Clock::time_point now);
    Clock::time_point nextTime() const;

private:
    void handleWaiting();

    // False: no such message is known.
    bool handle(const TaskMessage& message);
    bool handleFocus(const TaskMessage& message);
    bool handleTextMode(const TaskMessage& message);
    bool handleHook(const TaskMessage& message);
    bool handleLogin(const TaskMessage& message);
    bool handleStationLock(const TaskMessage& message);
    bool handleNews(const TaskMessage& message);
    bool answerPush(const TaskMessage& message) const;

    void takeFocusRequest(const FocusRequestMsg& request);

    Outbox m_outbox;
    TextMode m_textMode{m_outbox};
    Focus m_focus{m_outbox, m_textMode};
    KeyRouter m_keys{m_outbox, m_focus, m_textMode};
    LoginNotice m_login;
    bool m_stationIsLocked = false;     // as the others have been told
    bool m_restoring = false;           // the options are restoring the user's settings
    std::deque<TaskMessage> m_waiting;  // until the screen has been handed over
    Clock::time_point m_nextSecond = Clock::now();
};
