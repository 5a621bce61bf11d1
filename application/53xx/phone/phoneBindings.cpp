/*
 * Connects the phone application to the delegates of lower layers, so that audio, logging and the
 * top line can ask about calls and time without including its headers. bindPhoneDelegates() binds
 * one PhoneCalls object and a few functions. Answers taken from callModel() hold a CallLock until
 * the result is computed, so that the buttons and states cannot change halfway.
 */
#include "application/53xx/phone/phoneBindings.h"

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/display/serverClock.h"
#include "application/53xx/phone/keys/featureWatch.h"
#include "application/53xx/phone/remoteApp/remoteAppTask.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "core/log/logTime.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/phone.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/graphics/screen/topLineTask.h"

namespace {

struct PhoneCalls final : CallsForAudio {
    bool isCallActive() override { return CCallMgr::calls().active; }
    bool isNativeMode() override { return CCallMgr::IsNativeMode(); }
    bool isAgentLoggedIn() override { return CCallMgr::calls().agentLoggedIn; }
    // Posts a message instead of drawing in the caller's task. "tPhone" then handles it under a
    // CallUpdateLock.
    void redrawPhoneScreen() override { sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN); }

    // Lamps of feature buttons are left out: two alerting call appearances and one alerting
    // feature button give 2.
    int alertingCalls() override {
        CallLock lock;
        return std::ranges::count_if(callModel().buttons.all(), [](const CCaFb& button) {
            return button.isCallAppearance() && button.state() == LampState::alerting;
        });
    }
    bool areAllIdleOrAlerting() override {
        CallLock lock;
        return !callModel().states.any([](AppearanceState state) { return InUseHere(state) || isHeldState(state); });
    }
    bool isSelectedIdle() override {
        CallLock lock;
        return callModel().buttons[CPhoneScreen::GetInstance().SelectedCA()].state() == LampState::idle;
    }
    // Setting up a conference or a transfer counts as well, although isTalkingState() is not
    // relied on to cover these two states.
    bool isCallRecordable() override {
        CallLock lock;
        return callModel().states.any([](AppearanceState state) {
            return isTalkingState(state) || state == CS_CONF_SETUP || state == CS_XFER_SETUP;
        });
    }
};

}  // namespace

void bindPhoneDelegates() {
    // Static, because the delegate is given its address and uses it after this function has
    // returned.
    static PhoneCalls calls;
    callsForAudio.bind(&calls);
    bindRemoteAppDelegates();
    formatDisplayTime.bind([] { return serverClock().formatDisplayTime(); });
    takeWakeFlag.bind([] { return featureWatch().takeWakeFlag(); });
}
