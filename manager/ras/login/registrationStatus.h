// The screen that says why registration has failed, or what it is doing. While it shows, the key "#" restarts the
// phone, unless somebody is just dialling.
#pragma once

#include <string_view>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/timers/messageTimer.h"
#include "manager/ras/registration/rasFailure.h"
#include "platform/tasks/deadline.h"

// Any task may call. The caller may hold the lock `libUserServices`, but not the lock of LoginProcedure.
class RegistrationStatus {
public:
    static RegistrationStatus& instance();

    // Each of these replaces what the screen has shown before.
    void showFailure(RasFailure reason);
    void showText(const ScreenText& reason, std::u16string_view value);  // `value`: the second line
    // withReset: a soft key restarts the phone, which also forgets its user if no server has answered.
    void showProgress(std::u16string_view text, bool withReset);
    void remove();

    // For the timer that showFailure() starts after a refused login: removes the line that says what is wrong. The line
    // that says what to do stays. On a small display both are one text, which stays.
    void clearErrorTimeout();

private:
    enum class Action { none, logIn, takeOver, cancelUsbLogin, reset };  // of a soft key

    void start();
    void offer(int position, int label, Action action);
    void post();
    void handleKey(int keyClass, int id);
    void handleDialKey(int key);

    RecursiveMutex m_mutex;
    StatusScreenPointer m_screen;
    StatusScreenPointer m_former;  // the screen before, which stays until the new one is shown
    std::array<Action, 4> m_actions{};
    bool m_refusedCredentials = false;
    Deadline m_typing = NO_WAIT;  // until then somebody may still be dialling, and has not noticed the screen
    MessageTimer m_errorTimer;
};
