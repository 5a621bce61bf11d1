// Controls the login screen: which form is shown, what its keys do, and which login is sent to registration. A form is
// optional if the phone is usable without completing it: it already works without a user, or for its owner while a
// guest logs in.
#pragma once

#include <memory>

#include "core/timers/messageTimer.h"
#include "manager/ras/login/loginForm.h"
#include "manager/ras/login/userChange.h"
#include "platform/tasks/mutex.h"

// Thread-safe, even under the lock `libUserServices`, which these functions never take.
class LoginProcedure {
public:
    static LoginProcedure& instance();

    // offered: the phone already works without a user. Such a form does not replace another one, and is removed after a
    // minute without a key press, or when the phone goes off hook.
    void show(bool offered);
    void showAfterRefusal();  // call when the user wants to try again: shows the same kind of form
    void showToGuest();       // shows the form for a guest, who wants to borrow the phone
    void onLoggedOff();       // the next form will contain the previous user's extension, if a setting allows that
    // Call when a registration makes progress: removes the form, unless it is optional and has not been sent.
    void removeForRegistration();
    bool isShown();
    // Returns true if the form is not optional, has not been sent, and was opened or used within the last minute.
    bool isBeingFilledIn();
    void removeOffered();    // removes the form if it was shown with `offered`
    void closeGuestForm();   // removes the form if it is a guest's
    void leaveGuestLogin();  // removes a guest's form, and returns the phone to its owner if a guest is logged in

    void onLoginTimeStarted();  // call when registration begins to wait for a login: removes a form that has been sent
    // Call when no key has been pressed for a minute. If a guest or the user of a USB drive has the phone, returns it
    // to its owner. Otherwise sends the form if it is complete and the last key was not a digit, or else lets the phone
    // work without a user. Does nothing if the form has already been sent.
    void onLoginTimeout();

    // --- For the form's timers ---
    void onFormTimeout();      // a minute after the last key press: removes the form if it is optional
    void onSentFormTimeout();  // a second after the form was sent: removes it

private:
    void open(LoginForm::Kind kind, const std::string& extension, bool callsAllowed);
    void remove();
    void returnToOwner();  // removes the form, and returns the phone to its owner
    bool isFormOptional() const;
    Credentials initialEntry();  // for a new form

    void handleKey(int keyClass, int id);
    void onActivity();
    void restartFormTimer();
    void handleDialKey(int key);
    void handleNavigationKey(int key);
    void handleSoftKey(int position);
    void onOffHook();

    // byPound: the user has pressed "#".
    void confirm(bool byPound);                     // calls enter(), unless a guest's form has an empty line
    void enter(bool byPound);                       // shows the next line, or logs in with the contents of the form
    Credentials typedOrStored(bool byPound) const;  // for a quick login, returns the previous user's credentials
    void logIn(UserChangeReason form, const Credentials& typed);
    void logInAsGuest(const Credentials& credentials);
    void refuseGuest();
    bool send(UserChangeReason form, const Credentials& credentials);

    RecursiveMutex m_mutex;
    std::unique_ptr<LoginForm> m_form;  // nullptr while none is shown
    bool m_sent = false;                // whether the current form has been sent
    bool m_offered = false;             // see show()
    bool m_afterLogOff = false;         // a user has logged off since the previous form
    bool m_entryMade = false;           // the last key was not a digit, so the user has finished typing
    Deadline m_activityEnd{0s};         // a minute after the last key press
    MessageTimer m_formTimer;
};
