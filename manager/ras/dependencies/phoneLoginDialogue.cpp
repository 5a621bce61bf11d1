#include "application/uimgr/services/language/multiLingual.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/signOn.h"
#include "manager/data/phoneUser.h"
#include "manager/ras/dependencies/phoneDependencies.h"
#include "manager/ras/login/loginScreen.h"

namespace {

using Screens = CLoginScreen1;

class PhoneLoginDialogue final : public LoginDialogue {
    void showLogin() override { Screens::displayLoginScr(); }
    void removeLogin() override { Screens::removeLoginScr(); }
    void showReason(RasFailure reason) override { Screens::displayStatusScr(reason); }
    void showText(TextId text) override { Screens::displayStatusScrMls(text); }
    void showLines(const std::u16string& first, const std::u16string& second) override {
        Screens::displayStatusText(first, second);
    }
    void showProgress(const std::u16string& text, Reset reset) override {
        Screens::displayProgress(text, reset == Reset::OFFERED);
    }
    void removeStatus() override { Screens::removeStatusScr(); }
    bool isLoginShown() override { return Screens::isLoginShown(); }
    bool isBeingFilledIn() override { return Screens::isBeingFilledIn(); }
    void useLanguage(const std::string& code) override { CMultiLingual::getInstance()->applyLanguage(code); }
    void useSystemLanguage() override { CMultiLingual::getInstance()->onLanguageSetting(eDATA_LANGSYS); }

    void onRejected() override { sendToTask(TASK_SSO, SIGN_ON_EVENT, SignOnEvent::rejected); }

    // Registering with another server does not extend a guest's stay, since startStay() does not restart its timer.
    void onConfirmed() override {
        Screens::removeLoginScr();
        if (phoneUser() == PhoneUser::guest || phoneUser() == PhoneUser::visitor)
            Screens::startStay();
    }

    void onUserLeaves() override {
        Screens::endStay();
        Screens::closeGuestScreen();
    }

    void onLoggedOff() override { Screens::onLoggedOff(); }
    void onAwaitingLogin() override { Screens::onAwaitingLogin(); }
    void onLoginTimeout() override { Screens::onLoginTimeout(); }
};

}  // namespace

LoginDialogue& phoneLoginDialogue() {
    static PhoneLoginDialogue dialogue;
    return dialogue;
}
