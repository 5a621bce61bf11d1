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
    void showAfterRefusal();  // the user wants to try again: shows the ordinary form or the guest's, as before
    void showToGuest();       // shows the form for a guest, who wants to borrow the phone
    void onLoggedOff();       // the next form offers the last user's extension, if a setting allows that
    // A server has answered: removes the form, unless somebody is filling it in while the phone works behind it.
    void removeForRegistration();
    bool isShown();
    // The phone waits for this form, which was shown or touched within the last minute. False when the phone works
    // behind the form, and after the form was sent.
    bool isBeingFilledIn();
    void removeOffered();    // removes the form if it is only offered
    void closeGuestForm();   // removes the form if it is that of a guest
    void leaveGuestLogin();  // removes a guest's form, and gives the phone back to its owner if a guest is logged in

    void onLoginTimeStarted();  // the phone begins to wait for a login: removes a form that has been sent
    // Nobody has pressed a key for a minute. After a guest or the user of a drive, the phone returns to its owner.
    // Otherwise this sends what has been typed, if that is complete, or lets the phone work without a user.
    void onLoginTimeOver();

    // --- For the form's timers ---
    void onFormTimeOver();      // nobody has pressed a key for a minute: removes the form if the phone works behind it
    void onSentFormTimeOver();  // the form was sent a second ago: removes it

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
