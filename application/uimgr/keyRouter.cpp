/*
 * Finds the task for each key press and posts the key to it. handleKey() carries out any effect in
 * the UI manager and names the task; updateTyping() and the soft key guard can then still reject
 * the press. The task that got a press is stored, so that the release follows it even if the focus
 * has moved. Touches go to the application in front.
 */
#include "application/uimgr/keyRouter.h"

#include "application/53xx/phone/callMgr.h"
#include "application/browser/browserQueries.h"
#include "application/uimgr/focus.h"
#include "application/uimgr/outbox.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/idleTimer.h"
#include "application/uimgr/services/powerDelegate.h"
#include "application/uimgr/services/status/statusKeyMode.h"
#include "application/uimgr/services/uiMgr.h"
#include "application/uimgr/textMode.h"
#include "core/keys/keyCodes.h"
#include "core/messages/keyPress.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/audio.h"
#include "core/process/reboot.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/greeting/greetingRecorder.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/graphics/panel/softKeyGuard.h"
#include "manager/ras/registration/rasCapabilities.h"

namespace {

constexpr int NOBODY = 0;

bool isKeyEnabled(int keyMode, int key) {
    switch (keyMode) {
        case STATUS_KEYS_NONE:
            return false;
        case STATUS_KEYS_STAR:
            return key == KEY_Star;
        case STATUS_KEYS_POUND:
            return key == KEY_Pound;
        case STATUS_KEYS_POUND_AND_SOFT:
            return key == KEY_Pound || keyClass(key) == KEY_CLASS_SOFT;
    }
    // Key modes not listed above enable every key.
    return true;
}

// "tKeyScan" sends these keys to "tAudio" directly.
bool isTransducerKey(int key) {
    return key == KEY_Speaker || key == KEY_Headset || key == KEY_Handset || key == KEY_WirelessHandset;
}

// An agent's headset stays on between calls. Meanwhile the volume keys change the ringer volume, unless a greeting is
// played or recorded.
bool isHeadsetWaiting() {
    const bool isAtGreeting = isAlsaActive(AlsaStream::playback) || isAlsaActive(AlsaStream::capture);
    return audioIsHeadsetOn() && !audioIsStarted() && !isCallUp() && !isAtGreeting;
}

// Returns true if the station is locked, and shows a notice to the user.
bool refuseIfStationIsLocked() {
    // Used by the keys that open lists or the menu, which the station lock closes.
    if (!CCallMgr::IsStationLocked())
        return false;
    powerManager->EnterScreenLock();
    tAlert_send(ALERT_CLICK);
    return true;
}

}  // namespace

bool KeyRouter::handle(const TaskMessage& message) {
    for (const KeyKind kind : {KEY_PRESSED, KEY_RELEASED, KEY_STROKE, TOUCH_PRESSED, TOUCH_RELEASED})
        if (const auto key = message.get(kind)) {
            if (kind.type == TOUCH_PRESSED.type)
                routeTouch(kind, *key);
            else
                routeKey(kind, *key);
            return true;
        }
    return false;
}

void KeyRouter::routeKey(KeyKind kind, const KeyMsg& message) {
    const int key = message.keyCode;
    if (kind == KEY_RELEASED) {
        // extract() finds and removes the entry together. If a digit went to the phone and another
        // application then got the focus, the phone still gets the release. The release of a press
        // that was rejected or not sent has no entry and is dropped.
        if (const auto pressed = m_pressedKeys.extract(key))
            m_outbox.post(pressed.mapped(), {kind, message});
        return;
    }
    if (!isKeyCode(key))
        return;
    recordKeyPress();  // again, since the message may have waited while the focus was changing
    CIdleTimer::getInstance()->keyPressed();
    // Must come before updateTyping(), which needs to know the task that would get the key.
    const int task = handleKey(key);
    const bool isForPreviousEditor = updateTyping(key, task);
    const bool isForPreviousSoftKey =
        keyClass(key) == KEY_CLASS_SOFT && !SoftKeyGuard::instance().acceptsPress(keyIndex(key));
    // Rejected presses are not stored, so their releases are dropped too.
    if (isForPreviousEditor || isForPreviousSoftKey)
        return playErrorTone();
    const bool sent = !m_outbox.isOverrun(task) && m_outbox.post(task, {kind, message});
    // A KEY_STROKE is not stored, since only a KEY_PRESSED is paired with a release.
    if (sent && kind == KEY_PRESSED)
        m_pressedKeys[key] = task;
}

bool KeyRouter::updateTyping(int key, int task) {
    // The user is still typing, but the dial pad now belongs to the phone. The caller rejects the
    // key, as it would otherwise be dialed.
    const bool continuesTyping = isDialKey(key) && task == TASK_PHONE && m_textMode.isTyping();
    const bool isLetter = isDialKey(key) && task != TASK_PHONE && key != KEY_Pound;  // "#" ends an entry
    if (isLetter || continuesTyping)
        m_textMode.onTyping();
    else
        m_textMode.stopTyping();
    return continuesTyping;
}

void KeyRouter::routeTouch(KeyKind kind, const KeyMsg& message) {
    if (!isTouchCode(message.keyCode))
        return;
    if (kind == TOUCH_PRESSED)
        CIdleTimer::getInstance()->keyPressed();
    if (!m_outbox.isOverrun(taskInFront()))
        m_outbox.post(taskInFront(), {kind, message});
}

int KeyRouter::taskInFront() const {
    return taskOfApplication(m_focus.application());
}

int KeyRouter::handleKey(int key) {
    // The boot screen's pages get all keys, unless the craft menu covers them.
    if (bootScreenPage < BOOT_PAGE_NONE && m_focus.application() != UIAPP_CRAFT)
        return isDialKey(key) ? taskInFront() : int{TASK_STATUSAPP};
    // Comes before the other cases, so that the digits and "#" of a running sequence reach no
    // application. Mute is neither, so it ends a running sequence here, and handleAudioKey() may
    // then start a new one.
    if (m_hiddenSequence.handle(key))
        return NOBODY;
    if (key == KEY_Mute || key == KEY_VolUp || key == KEY_VolDn)
        return handleAudioKey(key);
    // Mute and the volume keys are handled above, so they also work while a status screen has the
    // focus.
    if (m_focus.application() == UIAPP_STATUSAPP)
        return taskForStatusScreen(key);
    if (isTransducerKey(key))
        return NOBODY;
    if (isDialKey(key))
        return taskForDialKey();
    return keyClass(key) == KEY_CLASS_FIXED ? handleFixedKey(key) : taskInFront();
}

int KeyRouter::taskForDialKey() const {
    // Dial keys normally go to the phone, whichever application is in front. The exceptions are an
    // editor that holds the dial pad, a browser page that accepts these keys, and a screen that
    // keeps the hook from the calls. In the craft menu, for example, hookBelongsToCalls is false,
    // so a digit goes to the menu.
    const bool browserWantsIt = m_focus.application() == UIAPP_WEB && pageAcceptsDialKeysOffHook;
    const bool noCallsFromHere = !CUIMgr::getInstance()->hookBelongsToCalls;
    return m_textMode.isHeld() || browserWantsIt || noCallsFromHere ? taskInFront() : int{TASK_PHONE};
}

int KeyRouter::handleAudioKey(int key) {
    if (key == KEY_Mute) {
        sendToTask(TASK_AUDIO, MUTE_BUTTON);
        // Off hook, Mute only mutes, and the digits after it keep their normal function.
        if (!m_offHook)
            m_hiddenSequence.start();
    } else if (audioIsOffHook() && !isHeadsetWaiting()) {
        sendToTask(TASK_AUDIO, key == KEY_VolUp ? VOLUME_UP_BUTTON : VOLUME_DOWN_BUTTON);
    } else {
        // On hook, or with an agent's headset waiting between calls, the keys change the ringer
        // volume.
        if (key == KEY_VolUp)
            RingSwitch::VolumeUp();
        else
            RingSwitch::VolumeDown();
        alerterFixedPhone();
    }
    // The contacts also get the key, although its effect has already taken place here.
    return m_focus.application() == UIAPP_CONTACTS ? int{TASK_ADDRBK} : NOBODY;
}

int KeyRouter::taskForStatusScreen(int key) const {
    const FocusClaim& screen = m_focus.owner();
    const bool mayDial = screen.dialOut || leavesDialPadToPhone(screen.priority);
    const bool hasLiftedHandset = m_offHook && !isHeadsetWaiting();
    // Lifting the handset gives the dial pad to the phone even if the screen accepts dial keys. On
    // such a screen, a digit goes to the screen while the phone is on hook, if its key mode allows
    // it, and to the phone after the handset is lifted.
    if (isDialKey(key) && mayDial && (!screen.acceptsDialKeys || hasLiftedHandset))
        return TASK_PHONE;
    return isKeyEnabled(screen.keyMode, key) ? int{TASK_STATUSAPP} : NOBODY;
}

int KeyRouter::handleFixedKey(int key) {
    switch (key) {
        case KEY_Contacts:
        case KEY_CallLog:
            return openList(key);
        case KEY_A_MENU:
            return openMenu();
        case KEY_Phone:
            return showPhone();
    }
    // The remaining fixed keys go to the phone, unless the remote application is in front.
    return m_focus.application() == UIAPP_REMOTEAPP ? TASK_REMOTEAPP : TASK_PHONE;
}

// The list gets the key before the focus. The next keys wait until the focus has changed.
int KeyRouter::openList(int key) {
    if (refuseIfStationIsLocked())
        return NOBODY;
    // Each key depends on its own server feature. If the server has it, the remote application
    // gets the key, and no focus is requested here.
    if (is_remote_app_active() &&
        RASCapabilities::instance().has(key == KEY_Contacts ? ServerFeature::REMOTE_CONTACTS
                                                            : ServerFeature::REMOTE_APPLICATION))
        return TASK_REMOTEAPP;
    const UiAppId list = key == KEY_Contacts ? UIAPP_CONTACTS : UIAPP_CALLLOG;
    m_focus.request(list);
    return taskOfApplication(list);
}

int KeyRouter::openMenu() {
    if (refuseIfStationIsLocked())
        return NOBODY;
    // If the options are already in front, they get the key themselves. Otherwise they get only
    // the focus, not the key.
    if (m_focus.application() == UIAPP_REMOTEAPP || m_focus.application() == UIAPP_OPTIONS)
        return taskInFront();
    m_focus.request(UIAPP_OPTIONS);
    return NOBODY;
}

int KeyRouter::showPhone() {
    if (m_focus.application() == UIAPP_REMOTEAPP)
        return TASK_REMOTEAPP;  // the call server then closes its screen
    // There is no check of the station lock, since the phone screen stays available while the
    // station is locked.
    if (m_focus.application() != UIAPP_PHONE)
        m_focus.request(UIAPP_PHONE);
    return TASK_PHONE;
}
