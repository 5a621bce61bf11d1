/*
 * Implements the login dialogue on top of the static login screens, the shared `loginFlags` and
 * the stored credentials. Most methods only pass a call on; the logic lies in the events, which
 * keep track of whether the owner, a guest or a visiting user is logged in. A confirmed login
 * settles this and starts the timer for guests, a registration clears the flags of the attempt,
 * and the end of a registration stops the timer.
 */
#include "application/uimgr/services/language/multiLingual.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/signOn.h"
#include "manager/data/setting.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/neighbours/phoneNeighbours.h"

namespace {

using Screens = CLoginScreen1;

class PhoneLoginDialogue final : public LoginDialogue {
    void showLogin() override { Screens::displayLoginScr(); }
    void removeLogin() override { Screens::removeLoginScr(); }
    void showReason(RasFailure reason) override { Screens::displayStatusScr(reason); }
    // The screen takes a flag, which is true only for Keys::POUND_ONLY.
    void showText(TextId text, Keys keys) override { Screens::displayStatusScrMls(text, keys == Keys::POUND_ONLY); }
    void showLines(const std::u16string& first, const std::u16string& second) override {
        Screens::displayStatusText(first, second);
    }
    void showProgress(const std::u16string& text, Reset reset) override {
        Screens::displayProgress(text, reset == Reset::OFFERED);
    }
    void removeStatus() override { Screens::removeStatusScr(); }
    bool isShown() override { return loginFlags.screenShown; }
    bool isBeingFilledIn() override { return Screens::isBeingFilledIn(); }
    void useLanguage(const std::string& code) override { CMultiLingual::getInstance()->applyLanguage(code); }
    void useSystemLanguage() override { CMultiLingual::getInstance()->onLanguageSetting(eDATA_LANGSYS); }

    bool isGuest() override { return Screens::guestLoginOption(); }
    bool isVisitingUser() override { return Screens::isGuestLoginActive(); }
    bool wasToldExtensionInUse() override { return loginFlags.extInUse; }
    void setExtensionInUse(bool inUse) override { loginFlags.extInUse = inUse; }
    bool wantsSameExtension() override { return loginFlags.extSame; }

    // A phone that no longer admits guests does not keep the one it had.
    void onStart() override {
        // Nothing changes if guests are admitted or the current user is not one.
        if (setting<eDATA_GUESTLOGINSTAT>() || !isGuest())
            return;
        // Besides the option, the credentials must go back to the owner, or the phone would go on
        // with those of the guest.
        Screens::setGuestLoginOption(false);
        storeCurrentCredentials(ownerCredentials());
    }

    void onRejected() override {
        // The guest screen is concerned only if the login came from it and no visiting user is
        // active. The sign-on task is notified of each rejection.
        if (loginFlags.guestScreen && !isVisitingUser())
            Screens::onGuestRefused();
        sendToTask(TASK_SSO, SIGN_ON_NEWS, SignOnNews::rejected);
    }

    // A failover does not give the guest his time anew. The owner needs none.
    void onConfirmed() override {
        Screens::removeLoginScr();
        // A phone that is open for a guest keeps its guestScreen flag, since the exchange below is
        // then not evaluated.
        const bool isHost = Screens::isOpenForGuest();
        // The exchange reads and clears the flag in one step, so one use of the guest screen makes
        // only one confirmation a guest login. The next confirmation finds it cleared and takes
        // the other branch, which ends the guest login if the owner's credentials are in use
        // again.
        if (!isHost && loginFlags.guestScreen.exchange(false) && !isVisitingUser())
            Screens::setGuestLoginOption(true);
        else if (isGuest() && currentCredentials() == ownerCredentials())
            Screens::setGuestLoginOption(false);
        if ((isGuest() || isVisitingUser()) && !Screens::isGuestDurationRunning())
            Screens::StartGuestDurationTimer();
    }

    void onRegistered() override {
        // The login has succeeded, so nothing that was noted during earlier attempts may influence
        // the next one.
        loginFlags.extInUse = false;
        loginFlags.extSame = false;
        loginFlags.guestRejected = false;
        loginFlags.attemptLogoff = false;
        // While the phone is open for a guest, the timer of the guest screen must go on.
        if (!Screens::isOpenForGuest())
            Screens::stopGuestScreenTimer();
    }

    void onUnregistered() override { Screens::stopGuestDurationTimer(); }

    void onUnregisteredByServer() override {
        // Unlike onUnregistered(), this also closes the guest screen.
        Screens::stopGuestDurationTimer();
        Screens::closeGuestScreen();
    }

    // Stays set until onRegistered() clears it.
    void onLoggedOff() override { loginFlags.attemptLogoff = true; }
    void onLoginTimeStarted() override { Screens::onLoginTimeStarted(); }
    void onLoginTimeOver() override { Screens::loginTimerExpired(); }
    void returnToOwner() override { Screens::returnToOwner(); }
};

}  // namespace

LoginDialogue& phoneLoginDialogue() {
    // One object for all callers, created by the first call.
    static PhoneLoginDialogue dialogue;
    return dialogue;
}
