// Takes the messages of the task "tUIMgr" one after the other and does what is due in time.
#pragma once

#include <array>
#include <cstring>
#include <deque>

#include "application/uimgr/focus.h"
#include "application/uimgr/keyRouter.h"
#include "application/uimgr/loginNotice.h"
#include "application/uimgr/textMode.h"
#include "core/messages.h"

// A message as it came; what its sender left out is as in a new one.
class UiManagerMessage {
public:
    static constexpr size_t CAPACITY = 68;

    void* buffer() { return m_bytes.data(); }
    void setLength(size_t length) { m_length = length; }

    TaskMsgHeader header() const { return as<TaskMsgHeader>(); }
    template <typename Message>
    Message as() const {
        static_assert(sizeof(Message) <= CAPACITY);
        Message message;
        std::memcpy(static_cast<void*>(&message), m_bytes.data(), std::min(m_length, sizeof message));
        return message;
    }

private:
    std::array<std::byte, CAPACITY> m_bytes{};
    size_t m_length = 0;
};

class UiManager {
public:
    using Clock = std::chrono::steady_clock;

    void take(const UiManagerMessage& message);
    void checkTime(Clock::time_point now);
    Clock::time_point nextTime() const;

private:
    void handleWaiting();
    bool handle(const UiManagerMessage& message);
    bool handleFocus(const UiManagerMessage& message);
    bool handleTextMode(const UiManagerMessage& message);
    void handleHook(const TaskMsgHeader& header);
    void handleLogin(int subType);
    void handleStationLock(int subType);
    void answerPush(const PushAdmissionMsg& question) const;
    void oncePerSecond();
    static void showCallTimer();

    Focus m_focus;
    TextMode m_textMode{m_focus};
    KeyRouter m_keys{m_focus, m_textMode};
    LoginNotice m_login;
    bool m_offHook = false;
    std::deque<UiManagerMessage> m_waiting;  // until the screen has been handed over
    Clock::time_point m_nextSecond = Clock::now();
};
