// The work of the task "tUIMgr": it handles the messages one after the other. README.md names the parts.
#pragma once

#include <deque>

#include "application/uimgr/focus.h"
#include "application/uimgr/keyRouter.h"
#include "application/uimgr/outbox.h"
#include "application/uimgr/textMode.h"
#include "application/uimgr/userHandover.h"
#include "core/messages/taskMessage.h"

class UiManager {
public:
    using Clock = std::chrono::steady_clock;

    void handle(const TaskMessage& message);  // while the focus changes, all but FOCUS_ACK wait
    void checkTime(Clock::time_point now);    // does what is due
    Clock::time_point nextTime() const;       // when to call checkTime() again

private:
    void handleWaiting();

    // Each answers false for a message that it does not know.
    bool dispatch(const TaskMessage& message);
    bool handleFocus(const TaskMessage& message);
    bool handleTextMode(const TaskMessage& message);
    bool handleHook(const TaskMessage& message);
    bool handleLogin(const TaskMessage& message);
    bool handleStationLock(const TaskMessage& message);
    bool handleNews(const TaskMessage& message);
    bool answerPush(const TaskMessage& message) const;  // a push asks to interrupt the user

    void handleFocusRequest(const FocusRequestMsg& request);

    Outbox m_outbox;
    TextMode m_textMode{m_outbox};
    Focus m_focus{m_outbox, m_textMode};
    KeyRouter m_keys{m_outbox, m_focus, m_textMode};
    UserHandover m_userHandover;
    bool m_stationIsLocked = false;     // what the applications were told last
    bool m_isRestoring = false;         // the options are restoring settings: a pushed page must not replace them
    std::deque<TaskMessage> m_waiting;  // until the focus has changed
    Clock::time_point m_nextSecond = Clock::now();
};
