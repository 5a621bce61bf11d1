/*
 * Turns key messages into dialling, button presses, cursor movement or editing of a number.
 * press() ends a digit that is still down, takes the call lock and lets dispatch() choose a
 * handler by key class; the handler returns the sound to play. Digits are either edited on the
 * screen or sent to the parser task at once, as EditDialAllowed() decides. Keys of modules take
 * their own path through pressOnModule().
 */
#include "application/53xx/phone/keys/keyDispatch.h"

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/keys/digitEcho.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/states/callProgress.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/powerDelegate.h"
#include "application/uimgr/services/status/statusKeyMode.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/idleTimer.h"
#include "core/messages/to/parser.h"
#include "core/text/widenedText.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/data/setting.h"

namespace {

CPhoneScreen& screen() {
    return CPhoneScreen::GetInstance();
}

// When off hook, the phone dials each digit immediately. Pushed audio also takes the phone off hook, but without a
// call.
bool EditDialAllowed() {
    const CallModel& model = callModel();
    if (model.nativeMode || model.buttons.model.isSingleLine() ||
        leavesDialPadToPhone(CUIMgr::getInstance()->focusPriority))
        return false;
    if (audioIsOffHook() && !CAudioPush::isPushActive())
        return false;
    const auto isBusy = [](AppearanceState state) { return state != CS_IDLE && state != CS_BRIDGED; };
    // A number that is already being edited can be continued even if a call has come in meanwhile.
    // To start editing, the setting, the server and the delegate must all allow it, and each
    // appearance must be idle or bridged.
    return screen().isEditingNumber() || (setting<eDATA_PHNEDITDIAL>() == 1 && model.serverAllowsEditing &&
                                          callServerDelegate->allowsEditDialling() && !model.states.any(isBusy));
}

void stopEditing() {
    if (screen().isEditingNumber())
        screen().LeaveOverlayView();
}

}  // namespace

void KeyDispatch::press(const KeyMsg& key) {
    // If the user presses 2 while 1 is still down, the release of 1 must reach the server before
    // the press of 2.
    SendDigitRelease();
    const bool isDisconnected = isDialKey(key.keyCode) && callServerDelegate->isDisconnected();
    CallUpdateLock lock;
    callProgress().updatePendingStates();  // the user has reacted to the latest state of the calls
    // Handlers only return the sound, so that a silent key is suppressed in one place.
    const Feedback feedback = dispatch(key, isDisconnected);
    if (feedback == Feedback::click && !key.isSilent)
        playKeyClick();
    else if (feedback == Feedback::error && !key.isSilent)
        playErrorTone();
}

void KeyDispatch::release(const KeyMsg& key) {
    // The digit may already have been released by the press of another key. Its late release then
    // no longer matches and is ignored.
    if (m_digitDown && m_digitDown->keyCode == key.keyCode)
        SendDigitRelease();
}

void KeyDispatch::SendDigitRelease() {
    // The exchange clears the digit, so each press gets at most one release. The tone flag follows
    // the key that was pressed, not the one that caused the release.
    if (const auto key = std::exchange(m_digitDown, std::nullopt))
        sendToTask(TASK_PPARSE, DIAL_PAD_REQUEST, {keyIndex(key->keyCode), false, !key->isSilent});
}

KeyDispatch::Feedback KeyDispatch::dispatch(const KeyMsg& key, bool isDisconnected) {
    const int code = key.keyCode;
    switch (isKeyCode(code) ? keyClass(code) : 0) {
        case KEY_CLASS_DIAL_PAD:
            return pressDialKey(key, isDisconnected);
        case KEY_CLASS_LINE:
            return pressLineKey(keyIndex(code));
        case KEY_CLASS_FIXED:
            return pressFixedKey(code);
        case KEY_CLASS_NAVIGATION:
            return code == KEY_NavOk ? pressSelectKey() : navigate(code);
        case KEY_CLASS_SOFT:
            return screen().pressSoftKey(keyIndex(code)) ? Feedback::click : Feedback::error;
        case KEY_CLASS_SIDE:
            return pressSideKey(code);
        default:
            return Feedback::none;
    }
}

// "tPParse" plays the tone of each digit. Without a connection to the server, it also stores and displays the digits.
KeyDispatch::Feedback KeyDispatch::pressDialKey(const KeyMsg& key, bool isDisconnected) {
    // On hook, a phone with one line ignores digits without a sound.
    if (callModel().buttons.model.isSingleLine() && !audioIsOffHook())
        return Feedback::none;
    // An edited digit stays on the phone: it is not recorded in m_digitDown, so no release is sent
    // for it either.
    if (EditDialAllowed()) {
        sendToTask(TASK_AUDIO, STOP_AUDIO_PUSH);
        return edit(key.keyCode);
    }
    const int index = keyIndex(key.keyCode);
    sendToTask(TASK_PPARSE, DIAL_PAD_REQUEST, {index, true, !key.isSilent});
    // Needed by SendDigitRelease() to send the release that belongs to this press.
    m_digitDown = key;
    stopEditing();
    if (!isDisconnected)
        AddDialString(DIAL_PAD.substr(index, 1));
    return Feedback::none;
}

KeyDispatch::Feedback KeyDispatch::edit(int key) {
    return screen().EditDialKey(key) ? Feedback::click : Feedback::error;
}

KeyDispatch::Feedback KeyDispatch::pressLineKey(int position) {
    PressCAFB(screen().SelectLine(position));
    return Feedback::click;
}

// Message and forward keys click in native mode but do nothing else. Other fixed keys, apart from
// the phone key, are ignored without a sound.
KeyDispatch::Feedback KeyDispatch::pressFixedKey(int key) {
    if (key == KEY_Phone) {
        if (screen().IsStationLocked()) {
            powerManager->LeaveScreenLock();
            removeUsbLockNotices();
        }
        screen().ReturnToCAView();
        return Feedback::none;
    }
    if (key != KEY_Msg && key != KEY_Forward)
        return Feedback::none;
    if (callModel().nativeMode)
        return Feedback::click;
    if (key == KEY_Msg)
        return pressMessageKey();
    screen().ShowFeatureStatusView();
    return Feedback::click;
}

// With native support, the key is sent to the server as a button. Otherwise the phone dials the
// configured message number itself, and plays an error tone if there is none.
KeyDispatch::Feedback KeyDispatch::pressMessageKey() {
    stopEditing();
    if (callModel().states.IsNativeSupport()) {
        SendDCPbtn(MESSAGE_KEY);
        return Feedback::click;
    }
    const std::string number = setting<eDATA_MSGNUM>();
    if (number.empty())
        return Feedback::error;
    // The request goes through the phone task's queue, so it is dialled later, not within this key
    // press.
    sendToTask(TASK_PHONE, AUTO_DIAL, {.origin = AutoDialMsg::Origin::key, .digits = widened(number)});
    return Feedback::click;
}

// The vertical keys and page keys move the list even while a number is being edited. The remaining
// navigation keys go to the editor if it is open, and otherwise switch the view only if the
// setting is 0.
KeyDispatch::Feedback KeyDispatch::navigate(int key) {
    if (callModel().nativeMode)
        return Feedback::click;
    if (key == KEY_NavUp)
        screen().LineUp();
    else if (key == KEY_NavDown)
        screen().LineDown();
    else if (key == KEY_NavUpPage)
        screen().PageUp();
    else if (key == KEY_NavDownPage)
        screen().PageDown();
    else if (screen().isEditingNumber())
        return edit(key);
    else if (setting<eDATA_PHNSCRALL>() == 0)
        screen().ToggleFeatureView();
    return Feedback::click;
}

// An edited number takes precedence over the selected button: if it is dialled, the button is not
// pressed.
KeyDispatch::Feedback KeyDispatch::pressSelectKey() {
    if ((callModel().nativeMode && callModel().buttons.model.isSingleLine()) || screen().dialEditedNumber())
        return Feedback::click;
    const int button = screen().SelectedButton();
    PressCAFB(button);
    return button == NO_BUTTON ? Feedback::error : Feedback::click;
}

KeyDispatch::Feedback KeyDispatch::pressSideKey(int key) {
    if (key == KEY_PrShift) {
        screen().TogglePanelPage();
        return Feedback::click;
    }
    const int button = screen().sideKeyButton(keyIndex(key));
    // The range check must come first, since PanelPress() and the array access below use the
    // index.
    if (!isPhoneOrModuleButton(button) || !screen().PanelPress(button))
        return Feedback::none;
    // A button without an assignment leaves the number that is being edited on the screen.
    if (callModel().buttons[button].isAssigned())
        stopEditing();
    PressCAFB(button);
    return Feedback::click;
}

// The keys of modules work regardless of the application in front, unless a notice captures all keys.
void KeyDispatch::pressOnModule(const ModuleKeyMsg& key) {
    // Sent before any of the early returns, so the phone counts as in use even if the key then has
    // no effect.
    sendToTask(TASK_IDLETIMER, PHONE_IN_USE);
    CallUpdateLock lock;
    const int index = callModel().buttons.ButtonToCA({key.group, key.button});
    // Continues only with the index of a module button, which is also what makes the array access
    // below valid.
    if (index < PHONE_BUTTONS)
        return;
    // While buttons are being relabelled, a press only chooses the button, and its function is not
    // executed.
    if (isRelabelling())
        return screen().SendRelabelPress(index);
    if (CUIMgr::getInstance()->getKeyMode() == STATUS_KEYS_STAR)
        return playErrorTone();
    if (callModel().buttons[index].isAssigned())
        stopEditing();
    // Precedes the check for relabelling, so that the button is scrolled into view in both cases.
    screen().ScrollToCA(index);
    if (key.forRelabelling)
        return;
    playKeyClick();
    PressCAFB(index);
}
