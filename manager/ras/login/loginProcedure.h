// The course of a login as the user sees it: which form shows, what its keys do, and what is sent in the end.
#pragma once

#include <memory>

#include "core/timers/messageTimer.h"
#include "manager/ras/login/loginForm.h"
#include "manager/ras/login/userChange.h"
#include "platform/tasks/mutex.h"

// Every call takes its lock, which comes after `libUserServices`.
class LoginProcedure {
public:
    static LoginProcedure& instance();

    void show(bool offered);
    void showAfterRefusal();
    void showToGuest();
    void onLoggedOff();
    void giveWay();  // to a registration
    bool isShown();
    bool isBeingFilledIn();
    void withdrawOffer();
    void closeGuestForm();
    void leaveGuestLogin();

    void beginWaiting();  // for a login, also when the one that was sent is refused
    void giveUpWaiting();

    // A key may have replaced the form while one of these waited for the lock.
    void onFormTimeOver();
    void onSentFormTimeOver();

private:
    void open(LoginForm::Kind kind, const std::string& extension, bool dialOut);
    void remove();
    void giveBack();
    bool isBesideRegistration() const;  // the phone works meanwhile: without a user, or with a guest's host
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
    std::unique_ptr<LoginForm> m_form;
    bool m_sent = false;     // since the form was shown
    bool m_offered = false;  // the phone works without a user meanwhile
    bool m_afterLogOff = false;
    bool m_entryMade = false;  // the last key was more than a digit
    Deadline m_userIsThere{0s};
    MessageTimer m_formTimer;
};
