#include "manager/ras/login/loginScreen.h"

#include "manager/ras/login/guestStay.h"
#include "manager/ras/login/loginProcedure.h"
#include "manager/ras/login/registrationStatus.h"

namespace {

LoginProcedure& procedure() {
    return LoginProcedure::instance();
}

RegistrationStatus& status() {
    return RegistrationStatus::instance();
}

}  // namespace

void CLoginScreen1::displayLoginScr(bool worksWithoutUser) {
    procedure().show(worksWithoutUser);
}

void CLoginScreen1::onLoggedOff() {
    procedure().onLoggedOff();
}

void CLoginScreen1::removeLoginScr() {
    procedure().removeForRegistration();
}

bool CLoginScreen1::isLoginShown() {
    return procedure().isShown();
}

bool CLoginScreen1::isBeingFilledIn() {
    return procedure().isBeingFilledIn();
}

void CLoginScreen1::hookStatus() {
    procedure().onOffHook();
}

void CLoginScreen1::onAwaitingLogin() {
    procedure().onAwaitingLogin();
}

void CLoginScreen1::onLoginTimeout() {
    procedure().onLoginTimeout();
}

void CLoginScreen1::startGuestLogin() {
    status().remove();
    procedure().showToGuest();
}

void CLoginScreen1::closeGuestScreen() {
    procedure().closeGuestForm();
}

void CLoginScreen1::onAudioPush() {
    procedure().leaveGuestLogin();
}

void CLoginScreen1::displayStatusScr(RasFailure reason) {
    status().showFailure(reason);
}

void CLoginScreen1::displayStatusScrMls(int textId) {
    status().showText(textId, {});
}

void CLoginScreen1::displayStatusText(std::u16string_view reason, std::u16string_view value) {
    status().showText(reason, value);
}

void CLoginScreen1::displayProgress(std::u16string_view text, bool withReset) {
    status().showProgress(text, withReset);
}

void CLoginScreen1::removeStatusScr() {
    status().remove();
}

void CLoginScreen1::onTimeout(LoginTime time) {
    switch (time) {
        case LoginTime::form:
            return procedure().onFormTimeout();
        case LoginTime::sentForm:
            return procedure().onSentFormTimeout();
        case LoginTime::problem:
            return status().clearErrorTimeout();
        case LoginTime::stay:
            return onGuestStayOver();
    }
}
