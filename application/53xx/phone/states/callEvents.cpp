#include "application/53xx/phone/states/callEvents.h"

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/phoneTimers.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "core/log/eventLog.h"
#include "core/timers/messageTimer.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr auto JOIN_TIMEOUT = 800ms;

CallStates::Context context() {
    const CallModel& model = callModel();
    return {.currentCA = model.currentCA,
            .ownSetUpRules = model.buttons.isFeatureOn(FEATURE_OWN_SET_UP_RULES),
            .exclusion = model.buttons.isFeatureOn(FEATURE_EXCLUSION)};
}

void updateJoinTimer() {
    static NeverDestroyed<MessageTimer> timer;
    if (!callModel().states.awaitsJoinTimeout())
        timer->cancel();
    else if (!timer->isRunning())
        timer->start(JOIN_TIMEOUT, TASK_PHONE, PHONE_TIMER, {PhoneTimer::joinTimeout});
}

}  // namespace

void CAuserEvent(UserAction action, int ca) {
    if (callModel().nativeMode)
        return;
    if (!callModel().states.UserEvent(action, ca, context()))
        logDebug("CallStates::UserEvent(%d, %d) is refused", static_cast<int>(action), ca);
    updateJoinTimer();
}

void CAswMsgEvent(LampEvent event, int ca) {
    CallStates& states = callModel().states;
    if (callModel().nativeMode)
        return;
    for (const int changed : states.SwMsgEvent(event, ca, context()))
        if (IsDialingState(states.State(changed)))
            CPhoneScreen::GetInstance().ScrollToCA(changed);
    updateJoinTimer();
}
