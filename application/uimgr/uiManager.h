// Handles the messages to the task "tUIMgr" one at a time. README.md gives an overview of the parts.
#pragma once

#include <deque>

#include "application/uimgr/focus.h"
#include "application/uimgr/keyRouter.h"
#include "application/uimgr/loginNotifier.h"
#include "application/uimgr/outbox.h"
#include "application/uimgr/textMode.h"
#include "core/messages/taskMessage.h"

class UiManager {
public:
    using Clock = std::chrono::steady_clock;

    void handle(const TaskMessage& message);  // queues all messages but FOCUS_ACK while the focus is changing
    // Handles what is due: retries, expired deadlines and, each second, push tones and the duration of the call on the
    // display.
    void runTimers(Clock::time_point now);
    Clock::time_point nextTimer() const;  // when to call runTimers() again

private:
    void handleWaiting();

    // These return false for messages that they do not handle.
    bool dispatch(const TaskMessage& message);
    bool handleFocus(const TaskMessage& message);
    bool handleTextMode(const TaskMessage& message);  // whether an editor has the dial pad
    bool handleHook(const TaskMessage& message);
    bool handleLogin(const TaskMessage& message);
    bool handleStationLock(const TaskMessage& message);
    bool handleEvent(const TaskMessage& message);       // a restore of the user's data, or the call timer
    bool answerPush(const TaskMessage& message) const;  // replies whether a push may interrupt the user

    void handleFocusRequest(const FocusRequestMsg& request);

    Outbox m_outbox;
    TextMode m_textMode{m_outbox};
    Focus m_focus{m_outbox, m_textMode};
    KeyRouter m_keys{m_outbox, m_focus, m_textMode};
    LoginNotifier m_loginNotifier;
    bool m_stationIsLocked = false;  // as last sent to the applications
    bool m_isRestoring = false;      // the options are restoring the user's data: a pushed page cannot take their focus
    std::deque<TaskMessage> m_waitingMessages;  // messages that arrive while the focus is changing
    Clock::time_point m_nextSecond = Clock::now();
};
