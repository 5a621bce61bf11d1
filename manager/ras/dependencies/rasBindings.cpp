#include "manager/ras/dependencies/rasBindings.h"

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/signOn.h"
#include "core/process/reboot.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/graphics/display/displayState.h"
#include "manager/ras/h323Control.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/registration/rasCapabilities.h"

namespace {

bool serverHas(ServerFeature feature) {
    return RASCapabilities::instance().has(feature);
}

struct CallServer final : CallServerDelegate {
    bool supportsEnbloc() override { return serverHas(ServerFeature::ENBLOC_DIALLING); }
    bool supportsSmartEnbloc() override { return serverHas(ServerFeature::SMART_ENBLOC); }
    bool sendsCallStates() override { return serverHas(ServerFeature::NATIVE_SUPPORT); }
    bool allowsEditDialling() override { return serverHas(ServerFeature::EDIT_DIALLING); }
    bool readsUtf8Labels() override { return serverHas(ServerFeature::SWITCH_CAPABILITY_MESSAGE); }
    bool isDisconnected() override { return H323Control::getInstance()->isInFailover(true); }

    bool isLoginValid(User user) override { return user != User::same || !CLoginScreen1::mustGuestLeave(); }

    void reportStationLock(bool locked) override {
        sendToTask(TASK_SSO, SIGN_ON_EVENT, locked ? SignOnEvent::locked : SignOnEvent::unlocked);
    }
};

}  // namespace

void bindRegistrationDelegates() {
    static CallServer server;
    callServerDelegate.bind(&server);
    isCallUp.bind([] {
        const CallSummary calls = CCallMgr::calls();
        return calls.held || calls.softHeld || (calls.active && audioIsOffHook()) || CCallMgr::isOffHookInCall();
    });
    isCallRinging.bind([] { return CCallMgr::calls().alerting || alerterGetFlag(); });
    audioServesSmallOffice.bind([] { return isZpxMode.load(); });
    endGuestLoginForPush.bind(CLoginScreen1::onAudioPush);
}
