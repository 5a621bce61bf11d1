// What happens on the login screen: which form is shown, what its keys do, and what is sent to registration in the end.
#pragma once

#include <memory>

#include "core/timers/messageTimer.h"
#include "manager/ras/login/loginForm.h"
#include "manager/ras/login/userChange.h"
#include "platform/tasks/mutex.h"

// Any task may call. Each call takes the lock of this object, so the caller may hold `libUserServices`, but must not
// wait for somebody who wants it.
class LoginProcedure {
public:
    static LoginProcedure& instance();

    // offered: the phone works without a user meanwhile. The form then goes away after a minute without a key, or when
    // the phone is taken off hook.
    void show(bool offered);
    void showAfterRefusal();
    void showToGuest();            // the form for a guest, who wants to borrow the phone
    void onLoggedOff();            // the next form offers the extension of the user who has just left
    void removeForRegistration();  // the phone has registered: removes the form, unless the phone may work behind it
    bool isShown();
    bool isBeingFilledIn();  // somebody has pressed a key within the last minute, and has not sent the form yet
    void removeOffered();    // removes the form if it is only offered
    void closeGuestForm();   // removes the form if it is that of a guest
    void leaveGuestLogin();  // the same, and gives the phone back to its owner if a guest is logged in

    void onLoginTimeStarted();  // the phone waits for a login, also when it has refused the last one
    void onLoginTimeOver();  // sends what has been typed if that is complete; otherwise the phone works without a user

    // The form's timers call these. If somebody has pressed a key just before, nothing happens.
    void onFormTimeOver();
    void onSentFormTimeOver();

private:
    void open(LoginForm::Kind kind, const std::string& extension, bool dialOut);
    void remove();
    void giveBack();
    bool isBesideRegistration() const;
    Credentials firstEntry();

    void takeKey(int keyClass, int id);
    void noteActivity();
    void awaitNextKey();
    void takeDialKey(int key);
    void takeNavigationKey(int key);
    void takeSoftKey(int position);
    void takeOffHook();

    void confirm(bool byPound);
    void enter(bool byPound);
    Credentials typedOrRemembered(bool byPound) const;
    void logIn(ChangeBy form, const Credentials& typed);
    void logInAsGuest(const Credentials& credentials);
    void refuseGuest();
    bool send(ChangeBy form, const Credentials& credentials);

    RecursiveMutex m_mutex;
    std::unique_ptr<LoginForm> m_form;  // null while none is shown
    bool m_sent = false;                // the present form has been sent
    bool m_offered = false;             // as in show()
    bool m_afterLogOff = false;         // a user has logged off since the last form
    bool m_entryMade = false;           // the last key was no digit: what has been typed so far is meant
    Deadline m_userIsThere{0s};         // a minute after the last key
    MessageTimer m_formTimer;
};
