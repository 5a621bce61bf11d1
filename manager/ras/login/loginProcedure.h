// What happens on the login screen: which form is shown, what its keys do, and what is sent to registration in the end.
#pragma once

#include <memory>

#include "core/timers/messageTimer.h"
#include "manager/ras/login/loginForm.h"
#include "manager/ras/login/userChange.h"
#include "platform/tasks/mutex.h"

// Any task may call, also under the lock `libUserServices`: nothing here waits for that lock.
class LoginProcedure {
public:
    static LoginProcedure& instance();

    // offered: the phone works without a user meanwhile. An offered form goes away after a minute without a key, or
    // when the phone is taken off hook. Unlike others, it does not replace a form that is shown already.
    void show(bool offered);
    void showAfterRefusal();  // the user wants to try again: shows the ordinary form or the guest's, as before
    void showToGuest();       // shows the form for a guest, who wants to borrow the phone
    void onLoggedOff();       // the next form offers the last user's extension, if a setting allows that
    // A registration makes progress: removes the form. But a form that has not been sent stays if the phone works
    // behind it.
    void removeForRegistration();
    bool isShown();
    // True: the phone does not work behind the form, the form has not been sent, and it was shown or touched within the
    // last minute.
    bool isBeingFilledIn();
    void removeOffered();    // removes the form if it is only offered
    void closeGuestForm();   // removes the form if it is that of a guest
    void leaveGuestLogin();  // removes a guest's form, and gives the phone back to its owner if a guest is logged in

    void onLoginTimeStarted();  // registration begins to wait for a login: removes a form that has been sent
    // Nobody has pressed a key for a minute. After a guest, or a user who has logged in with a USB drive, the phone
    // returns to its owner. Otherwise this sends the form if it is filled in and the last key was no digit, or lets the
    // phone work without a user. A form that has been sent is left alone.
    void onLoginTimeout();

    // --- For the form's timers ---
    void onFormTimeout();      // nobody has pressed a key for a minute: removes the form if the phone works behind it
    void onSentFormTimeout();  // the form was sent a second ago: removes it

private:
    void open(LoginForm::Kind kind, const std::string& extension, bool callsAllowed);
    void remove();
    void returnToOwner();               // removes the form, and gives the phone back to its owner
    bool isBesideRegistration() const;  // the phone works behind the form
    Credentials firstEntry();           // what a new form contains at first

    void handleKey(int keyClass, int id);
    void onActivity();
    void restartFormTimer();
    void handleDialKey(int key);
    void handleNavigationKey(int key);
    void handleSoftKey(int position);
    void onOffHook();

    // byPound: the user has pressed "#".
    void confirm(bool byPound);  // calls enter(), except while a guest's form has an empty line
    void enter(bool byPound);    // asks for the next line, or goes on with what the form contains
    Credentials typedOrRemembered(bool byPound) const;  // a quick login gets the previous user's password
    void logIn(UserChangeReason form, const Credentials& typed);
    void logInAsGuest(const Credentials& credentials);
    void refuseGuest();
    bool send(UserChangeReason form, const Credentials& credentials);

    RecursiveMutex m_mutex;
    std::unique_ptr<LoginForm> m_form;  // null while none is shown
    bool m_sent = false;                // the present form has been sent
    bool m_offered = false;             // as in show()
    bool m_afterLogOff = false;         // a user has logged off since the last form
    bool m_entryMade = false;           // the last key was no digit: the user has finished typing
    Deadline m_userIsThere{0s};         // a minute after the last key
    MessageTimer m_formTimer;
};
