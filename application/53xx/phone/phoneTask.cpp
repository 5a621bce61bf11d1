/*
 * Runs the task "tPhone", which turns messages about keys, the hook, logins, focus and timers into
 * changes of the call model and the phone screen. tPhone() serves the inbox and passes each
 * message to PhoneTask::handle(), which tries three handlers in turn. Their order separates work
 * that must not run under the call lock from changes that need it. A tick that restarts itself
 * every second drives the clock, the call durations and the repeated ringing of a wireless
 * headset.
 */
#include "application/53xx/phone/phoneTask.h"

#include "application/53xx/phone/agent/agentController.h"
#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/display/serverClock.h"
#include "application/53xx/phone/display/serverDisplay.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/keys/dialRequest.h"
#include "application/53xx/phone/keys/digitEcho.h"
#include "application/53xx/phone/keys/keyDispatch.h"
#include "application/53xx/phone/labels/labelStore.h"
#include "application/53xx/phone/labels/serverLabels.h"
#include "application/53xx/phone/labels/userLabels.h"
#include "application/53xx/phone/lamps/phoneLeds.h"
#include "application/53xx/phone/phoneTimers.h"
#include "application/53xx/phone/screen/dialInterrupted.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/session.h"
#include "application/53xx/phone/states/autoAnswer.h"
#include "application/53xx/phone/states/callEvents.h"
#include "application/53xx/phone/states/callProgress.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/powerDelegate.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/locks/bootSemaphores.h"
#include "core/messages/applicationIds.h"
#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/parser.h"
#include "core/messages/to/tunnel.h"
#include "core/messages/to/uiManager.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"
#include "manager/data/setting.h"
#include "manager/ras/uplink/ccmsUplink.h"

namespace {

using User = CallServerDelegate::User;

CPhoneScreen& screen() {
    return CPhoneScreen::GetInstance();
}

class PhoneTask {
public:
    void PhoneInit();
    // The first handler that returns true ends the search; false from all three means that the
    // task does not know the message. handleWithoutLock() must come before handleChange(), which
    // accepts every PHONE_TIMER: in the other order the timer saveLabels would be swallowed there
    // and the labels would not be written.
    bool handle(const TaskMessage& message) {
        return handleKey(message) || handleWithoutLock(message) || handleChange(message);
    }

private:
    bool handleKey(const TaskMessage& message);
    bool handleWithoutLock(const TaskMessage& message);
    bool handleChange(const TaskMessage& message);

    static void logIn(User user);
    static void lockStation(bool locked);
    static void onFocusChanged(const FocusSetMsg& focus);
    static void onHookChanged(bool offHook);
    static void handleActiveChannel();
    void ring(int pattern);
    void onTimer(const PhoneTimerMsg& timer);
    void OneSecondTick();
    void reportModules() const;

    KeyDispatch m_keys;
    MessageTimer m_tick;
    // When the next tick is due, as an absolute time. OneSecondTick() advances it by whole
    // seconds.
    Deadline::Clock::time_point m_nextTick = Deadline::Clock::now();
    // The value of CallModel::seconds when the current ringing began, or empty while nothing
    // rings.
    std::optional<int> m_ringingSince;
    // The modules as last reported by MODULES_CHANGED, kept so that they can be reported again
    // when the channel becomes active.
    ModulesMsg m_modules;
};

void PhoneTask::PhoneInit() {
    {
        // The block ends the lock before the labels are saved below, since writing to flash is not
        // allowed under it. The first tick also starts the timer for all later ones.
        CallUpdateLock lock;
        OneSecondTick();
    }
    // Given only after the first tick, so whoever waits for this semaphore finds the clock and the
    // tick timer already started.
    semGive(bootSemaphores.phoneReady);
    labelStore().save();
}

bool PhoneTask::handleKey(const TaskMessage& message) {
    if (const auto pressed = message.get(KEY_PRESSED)) {
        m_keys.press(*pressed);
    } else if (const auto released = message.get(KEY_RELEASED)) {
        m_keys.release(*released);
    } else if (const auto stroke = message.get(KEY_STROKE)) {
        m_keys.press(*stroke);
        m_keys.release(*stroke);
    } else if (const auto onModule = message.get(MODULE_KEY_PRESSED)) {
        m_keys.pressOnModule(*onModule);
    } else {
        return message.is(TOUCH_PRESSED) || message.is(TOUCH_RELEASED);  // these models have no touch screen
    }
    return true;
}

// Handling these messages calls registration or writes to flash, which is not allowed under the lock.
bool PhoneTask::handleWithoutLock(const TaskMessage& message) {
    if (message.is(OLD_USER_LOGGED_IN) || message.is(NEW_USER_LOGGED_IN))
        logIn(message.is(NEW_USER_LOGGED_IN) ? User::another : User::same);
    else if (message.is(REGISTERED_WITHOUT_USER))
        logIn(User::none);
    else if (message.is(STATION_LOCKED) || message.is(STATION_UNLOCKED))
        lockStation(message.is(STATION_LOCKED));
    else if (const auto timer = message.get(PHONE_TIMER); timer && timer->timer == PhoneTimer::saveLabels)
        labelStore().save();
    else
        return false;
    return true;
}

// One lock covers the whole reaction, so other tasks do not see a half-finished change. The
// functions called from here, onTimer() and OneSecondTick() among them, rely on it and do not lock
// for themselves.
bool PhoneTask::handleChange(const TaskMessage& message) {
    CallUpdateLock lock;
    if (const auto timer = message.get(PHONE_TIMER)) {
        onTimer(*timer);
    } else if (message.is(WENT_OFF_HOOK) || message.is(WENT_ON_HOOK)) {
        onHookChanged(message.is(WENT_OFF_HOOK));
    } else if (const auto pattern = message.get(RING)) {
        ring(*pattern);
    } else if (message.is(STOP_RINGING)) {
        m_ringingSince.reset();
        alerterStopRequest();
    } else if (const auto request = message.get(AUTO_DIAL)) {
        handleDialRequest(*request);
    } else if (const auto focus = message.get(FOCUS_SET)) {
        onFocusChanged(*focus);
    } else if (message.is(CHANNEL_ACTIVE)) {
        handleActiveChannel();
        // Repeats the report for modules that were found earlier. Without modules there is nothing
        // to repeat, whereas MODULES_CHANGED also reports a count of 0.
        if (m_modules.count > 0)
            reportModules();
    } else if (const auto modules = message.get(MODULES_CHANGED)) {
        ButtonSet& buttons = callModel().buttons;
        m_modules = *modules;
        // A model that does not support modules counts as having none, whatever the message says;
        // otherwise the count is kept within 0 to MAX_MODULES.
        buttons.modules = buttons.model.supportsModules ? std::clamp(modules->count, 0, MAX_MODULES) : 0;
        reportModules();
    } else if (message.is(USER_LOGGED_OFF)) {
        LogOff();
        // The unlocking is posted, not called, because lockStation() calls registration and so
        // must run without the lock held here. If the phone is not locked, lockStation() returns
        // early.
        sendToTask(TASK_PHONE, STATION_UNLOCKED);
    } else {
        // These messages need no step of their own beyond taking and releasing the lock above.
        // Returning true marks them as known.
        return message.is(REDRAW_PHONE_SCREEN) || message.is(LANGUAGE_CHANGED) || message.is(GREETING_PLAYED);
    }
    return true;
}

void PhoneTask::logIn(User user) {
    // Asked before the lock is taken, as CallServerDelegate requires. If the login is void, the
    // message is dropped and the model stays as it is.
    if (!callServerDelegate->isLoginValid(user))
        return;
    CallUpdateLock lock;
    HandleUserLogin(user);
}

// Works in two stages: the screen changes under the lock, then registration, power management and
// USB are told without it. `hasUser` is copied in the first stage because the model must not be
// read in the second.
void PhoneTask::lockStation(bool locked) {
    bool hasUser = false;
    {
        CallUpdateLock lock;
        hasUser = callModel().hasUser;
        // A repeated message ends here, so the change is reported only once.
        if (screen().IsStationLocked() == locked)
            return;
        screen().onStationLock(locked);
        // A special view is closed on locking and on unlocking alike, but a number being edited is
        // kept.
        if (!screen().isEditingNumber())
            screen().LeaveSpecialView();
    }
    callServerDelegate->reportStationLock(locked);
    if (locked)
        return;
    powerManager->LeaveScreenLock();
    removeUsbLockNotices();
    if (hasUser)
        offerUsbContacts();
}

// The phone counts as being in front only if it has gained the focus and no remote application is
// active. Otherwise the screen and the LEDs are told that it is not in front, even though the
// focus message said "gained". The focus is acknowledged last, in every case, once both have been
// switched.
void PhoneTask::onFocusChanged(const FocusSetMsg& focus) {
    const bool isInFront = focus.gained && !is_remote_app_active();
    if (isInFront)
        showUserInTopLine();
    else if (focus.gained)  // the remote application is shown in place of the phone screen
        requestFocus(UIAPP_PHONE, UIAPP_REMOTEAPP);
    screen().OnPhoneFocus(isInFront, focus.pending);
    PhoneLeds::claimLineKeyLeds(isInFront);
    acknowledgeFocus(focus);
}

void PhoneTask::onHookChanged(bool offHook) {
    // While a call alerts, lifting the handset is passed on as `false`, just like going on hook.
    if (callModel().buttons.model.isSingleLine())
        CphintrptScreen::GetInstance().onHookChanged(offHook && !callModel().anyCall(LampState::alerting));
    // Dialling is aborted before the on-hook event, so that no further digits of the number are
    // sent after the user has hung up.
    if (!offHook) {
        dialStrings().AbortStrDial();
        return CAuserEvent(UserAction::onHook);
    }
    // If the screen returns true here, the event goes no further: neither the tunnel nor the call
    // states learn of it.
    if (screen().OffHookInView())
        return;
    if (screen().view() == PhoneView::logOut)
        screen().LeaveSpecialView();
    if (callModel().nativeMode)
        sendToTask(TASK_PTUNNEL, WENT_OFF_HOOK);
    CAuserEvent(UserAction::offHook);
}

void PhoneTask::handleActiveChannel() {
    // Set first, so that the call in the next line already finds the permission.
    userLabels().restoreAllowed = true;
    userLabels().RestoreUserLabels();
}

// Sends the number of modules to the small-office server, also when the last one has been removed.
void PhoneTask::reportModules() const {
    constexpr uint8_t MODULE_REPORT = 254;
    enum { STANDARD = 1, RVK12 = 10, LRV24 = 13 };  // as in ModuleKind
    const int kind = m_modules.firstKind;
    // The kind occupies the upper four bits and the count is added below: two RVK12 modules give
    // 0x50 + 2 = 0x52, three LRV24 modules 0x43. Any other kind adds nothing.
    const int typeBits = kind == RVK12 ? 0x50 : kind == LRV24 || kind == STANDARD ? 0x40 : 0;
    if (isZpxMode)
        ccms_send_key_event(MODULE_REPORT, std::string(1, static_cast<char>(typeBits + m_modules.count)));
}

// If a call is already ringing, its ring tone is stopped first.
void PhoneTask::ring(int pattern) {
    // Pattern 0 neither starts the repetition nor rings the headset. For others the headset rings
    // at once, and OneSecondTick() repeats it.
    if (pattern != 0) {
        m_ringingSince = callModel().seconds;
        sendToTask(TASK_AUDIO, RING_WIRELESS_HEADSET);
    }
    if (alerterGetFlag())
        alerterSetFlag();
    alerterRingKind(static_cast<RingKind>(pattern));
}

void PhoneTask::onTimer(const PhoneTimerMsg& timer) {
    switch (timer.timer) {
        case PhoneTimer::second:
            return OneSecondTick();
        case PhoneTimer::lampsSettled:
            return callProgress().onLampsSettled(timer.button);
        case PhoneTimer::digitsUnused:
            return DigitTimerExpired(timer.button);
        case PhoneTimer::callerSettled:
            return serverDisplay().TakeDisplayInfo();
        case PhoneTimer::textSettled:
            return screen().DisplayTimeout();
        case PhoneTimer::joinTimeout:
            return CAswMsgEvent(LampEvent::joinTimeout);
        case PhoneTimer::autoAnswer:
            return autoAnswer().answer();
        case PhoneTimer::answerAfterDrop:
            return answerAfterDrop(timer.button);
        case PhoneTimer::dialStep:
            return dialStrings().runNextStep();
        case PhoneTimer::labelsOverdue:
            return serverLabels().continueLogin();
        case PhoneTimer::agentIdOverdue:
            return agentController().id.findIdWithoutServer();
        case PhoneTimer::agentLoggedOut:
            return agentController().AgentLogout();
        // handleWithoutLock() has already taken this timer; the case only keeps the switch
        // complete.
        case PhoneTimer::saveLabels:
            return;
    }
}

void PhoneTask::OneSecondTick() {
    constexpr int SECONDS_PER_RING = 5;
    // Counting from the previous due time, not from now, keeps delays from adding up: if a tick is
    // handled 30 ms late, the next one follows after 970 ms.
    m_nextTick += 1s;
    m_tick.start(Deadline::at(m_nextTick), TASK_PHONE, PHONE_TIMER, {PhoneTimer::second});

    CallModel& model = callModel();
    ++model.seconds;
    serverClock().timeOfDayTick();
    bool hasCall = false;
    for (CCaFb& button : model.buttons.all()) {
        button.callTimer.tick();
        button.holdTimer.tick();
        // The loop has no early exit, since the timers of all buttons must advance even after a
        // running call has been found.
        hasCall |= button.callTimer.isRunning();
    }
    if (hasCall || isZpxMode)  // a small-office server does not report calls
        sendToTask(TASK_AUDIO, CALL_SECOND);
    // Checked before the repetition below, so that the headset is not rung again for a call that
    // has been answered or has ended.
    if (!model.anyCall(LampState::alerting))
        m_ringingSince.reset();
    // If ringing began at second 12, ring() has rung the headset then, and it rings again at 17,
    // 22 and so on.
    if (m_ringingSince && (model.seconds - *m_ringingSince) % SECONDS_PER_RING == 0)
        sendToTask(TASK_AUDIO, RING_WIRELESS_HEADSET);
}

}  // namespace

int tPhone() {
    PhoneTask task;
    const int result = Inbox(TASK_PHONE)
                           .serve({.initialise = [&] { task.PhoneInit(); },
                                   .handle = [&](const TaskMessage& message) { return task.handle(message); },
                                   .requiresInit = true});
    // Writes labels that changed shortly before the end and whose saveLabels timer has not yet
    // been handled.
    labelStore().save();
    return result;
}
