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

    // worksWithoutUser: the phone already works without a user, so the form is optional. It does not replace another
    // form, and is removed after a minute without a key press, or when the phone goes off hook.
    void show(bool worksWithoutUser);
    void showAfterRefusal();  // call when the user wants to try again: shows the same kind of form
    void showToGuest();       // shows the form for a guest, who wants to borrow the phone
    void onLoggedOff();       // the next form will contain the previous user's extension, if a setting allows that
    // Call when a registration makes progress: removes the form, unless it is optional and has not been sent.
    void removeForRegistration();
    bool isShown();
    // Returns true if the form is not optional, has not been sent, and was opened or used within the last minute.
    bool isBeingFilledIn();
    void onOffHook();        // call when the phone has gone off hook: removes a form shown with `worksWithoutUser`
    void closeGuestForm();   // removes the form if it is a guest's
    void leaveGuestLogin();  // removes a guest's form, and returns the phone to its owner if a guest is logged in

    void onAwaitingLogin();  // call when registration begins to wait for a login: removes a form that has been sent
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
    Credentials takeInitialCredentials();  // for a new form

    void handleKey(int keyClass, int id);
    void onActivity();
    void restartFormTimer();
    void handleDialKey(int key);
    void handleNavigationKey(int key);
    void handleSoftKey(int position);
    void handleOffHookKey();  // the speaker, headset or handset

    // The user has pressed OK, Enter or, with byPound, "#".
    void confirm(bool byPound);                     // calls enter(), unless a guest's form has an empty line
    void enter(bool byPound);                       // shows the next line, or logs in with the contents of the form
    Credentials typedOrStored(bool byPound) const;  // for a quick login, returns the previous user's credentials
    void logIn(UserChangeReason reason, const Credentials& typed);
    void logInAsGuest(const Credentials& credentials);
    void refuseGuest();
    bool send(UserChangeReason reason, const Credentials& credentials);

    RecursiveMutex m_mutex;
    std::unique_ptr<LoginForm> m_form;  // nullptr while none is shown
    bool m_sent = false;                // whether the current form has been sent
    bool m_worksWithoutUser = false;    // see show(); false again after the form was sent
    bool m_afterLogOff = false;         // a user has logged off since the previous form
    bool m_hasFinishedTyping = false;   // the last key was not a digit
    Deadline m_typingDeadline{0s};      // a minute after the last key press
    MessageTimer m_formTimer;
};
