// The screen that tells the user why registration has failed, or what it is busy with.
#pragma once

#include <string_view>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/timers/messageTimer.h"
#include "manager/ras/registration/rasFailure.h"
#include "platform/tasks/deadline.h"

// Every call takes its lock, which comes after `libUserServices` and before that of the login procedure.
class RegistrationStatus {
public:
    static RegistrationStatus& instance();

    void showFailure(RasFailure reason);
    void showText(const ScreenText& reason, std::u16string_view value);
    void showProgress(std::u16string_view text, bool withReset);
    void remove();

    void clearErrorTimeout();  // the problem goes, the advice stays

private:
    enum class Action { none, logIn, takeOver, cancelUsbLogin, reset };

    void begin();
    void offer(int position, int label, Action action);
    void post();
    void takeKey(int keyClass, int id);
    void takeDialKey(int key);

    RecursiveMutex m_mutex;
    StatusScreenPointer m_screen;
    StatusScreenPointer m_former;       // goes when m_screen is posted
    std::array<Action, 4> m_actions{};  // of the soft keys
    bool m_refusedCredentials = false;
    Deadline m_typing = NO_WAIT;  // until then its user may not have noticed it
    MessageTimer m_errorTimer;
};
