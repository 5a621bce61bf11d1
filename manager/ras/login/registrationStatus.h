// The status screen of registration, which shows its progress or why it has failed. While it is shown, "#" restarts the
// phone, unless the user may still be dialling.
#pragma once

#include <string_view>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/timers/messageTimer.h"
#include "manager/ras/registration/rasFailure.h"
#include "platform/tasks/deadline.h"

// Thread-safe, even under the lock `libUserServices`, but not under the lock of LoginProcedure.
class RegistrationStatus {
public:
    static RegistrationStatus& instance();

    // Each of these replaces the previous contents of the screen.
    void showFailure(RasFailure reason);
    void showText(const ScreenText& reason, std::u16string_view value);  // `value` is the second line
    // withReset: adds a soft key that restarts the phone, and clears its user if no server has replied.
    void showProgress(std::u16string_view text, bool withReset);
    void remove();

    // For the timer that showFailure() starts after a refused login: removes the line with the problem, but not the one
    // with the advice. On a small display, both share one text, which is kept.
    void clearErrorTimeout();

private:
    enum class Action { none, logIn, takeOver, cancelUsbLogin, reset };  // of a soft key

    void createScreen();
    void addSoftKey(int position, int label, Action action);
    void post();
    void handleKey(int keyClass, int id);
    void handleDialKey(int key);

    RecursiveMutex m_mutex;
    StatusScreenPointer m_screen;
    StatusScreenPointer m_previous;  // kept until the new screen is shown
    std::array<Action, 4> m_actions{};
    bool m_refusedCredentials = false;
    Deadline m_diallingDeadline = NO_WAIT;  // until then, the user may still be dialling without noticing the screen
    MessageTimer m_errorTimer;
};
