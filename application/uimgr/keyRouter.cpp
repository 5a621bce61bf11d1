#include "application/uimgr/keyRouter.h"

#include "application/uimgr/focus.h"
#include "application/uimgr/neighbours.h"
#include "application/uimgr/services/CIdleTimer.h"
#include "application/uimgr/services/CUIMgr.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/status/statusKeyMode.h"
#include "application/uimgr/textMode.h"
#include "core/keyCodes.h"
#include "core/sendToTask.h"

namespace {

constexpr int NOBODY = 0;

bool keyModeTakes(int keyMode, int key) {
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
    return true;
}

// The calls have got these from the key scanner already.
bool isTransducerKey(int key) {
    return key == KEY_Speaker || key == KEY_Headset || key == KEY_Handset || key == KEY_WirelessHandset;
}

}  // namespace

void KeyRouter::take(const KeyMsg& message) {
    const int key = message.keyCode, subType = message.header.nSubType;
    int task = NOBODY;
    if (subType == stRELEASE) {
        if (const auto pressed = m_pressed.extract(key))
            task = pressed.mapped();
    } else if (isKeyCode(key)) {
        CIdleTimer::reportActivity();
        task = taskFor(key);
        if (subType == stPRESS)
            m_pressed[key] = task;
    }
    // A release without its press would leave the receiver in doubt, so both get lost or none.
    if (task != NOBODY && !sendToTask(task, message, mtBUTTON, subType))
        m_pressed.erase(key);
}

void KeyRouter::takeTouch(const KeyMsg& message) {
    CIdleTimer::reportActivity();
    sendToTask(taskOfApplication(m_focus.application()), message, mtTOUCH, message.header.nSubType);
}

int KeyRouter::taskFor(int key) {
    if (bootScreensShown())
        return isDialKey(key) ? taskOfApplication(m_focus.application()) : int{TASK_STATUSAPP};
    if (m_hiddenSequence.take(key)) {
        openCraftMenu(m_hiddenSequence.opened());
        return NOBODY;
    }
    if (key == KEY_Mute || key == KEY_VolUp || key == KEY_VolDn)
        return taskForAudioKey(key);
    if (m_focus.application() == UIAPP_STATUSAPP)
        return taskForStatusScreen(key);
    if (isTransducerKey(key))
        return NOBODY;
    if (isDialKey(key)) {
        const bool browserWantsIt = m_focus.application() == UIAPP_WEB && browserTakesDialKeys();
        const bool staysHere = m_textMode.hasDialPad() || browserWantsIt || !CUIMgr::getInstance()->hookBelongsToCalls;
        return staysHere ? taskOfApplication(m_focus.application()) : int{TASK_PHONE};
    }
    if (keyClass(key) == KEY_CLASS_FIXED)
        return taskForFixedKey(key);
    return taskOfApplication(m_focus.application());
}

int KeyRouter::taskForAudioKey(int key) {
    if (key == KEY_Mute) {
        sendToTask(TASK_AUDIO, mtAUDIOKEY, stMUTE);
        if (!m_offHook && CUIMgr::getInstance()->craftAccess)
            m_hiddenSequence.begin();
    } else if (isCallAudioOn()) {
        sendToTask(TASK_AUDIO, mtAUDIOKEY, key == KEY_VolUp ? stVOLUP : stVOLDOWN);
    } else {
        key == KEY_VolUp ? ringVolumeUp() : ringVolumeDown();
        alerterFixedPhone();
    }
    return m_focus.application() == UIAPP_CONTACTS ? int{TASK_ADDRBK} : NOBODY;
}

int KeyRouter::taskForStatusScreen(int key) const {
    const FocusClaim& screen = m_focus.owner();
    const bool phoneHasDialPad =
        CUIMgr::leavesDialPadToPhone(screen.priority) || (screen.dialOut && !screen.takesDialKeys);
    if (isDialKey(key) && phoneHasDialPad)
        return TASK_PHONE;
    return keyModeTakes(screen.keyMode, key) ? int{TASK_STATUSAPP} : NOBODY;
}

int KeyRouter::taskForFixedKey(int key) {
    switch (key) {
        case KEY_Contacts:
        case KEY_CallLog:
            return openList(key);
        case KEY_A_MENU:
            return openMenu();
        case KEY_Phone:
            return showPhone();
    }
    return m_focus.application() == UIAPP_REMOTEAPP ? TASK_REMOTEAPP : TASK_PHONE;
}

// They ask for the screen themselves.
int KeyRouter::openList(int key) {
    constexpr int REMOTE_CALL_LOG = 11, REMOTE_CONTACTS = 12;
    if (isStationLocked()) {
        enterScreenLock();
        tAlert_send(stCLICK);
        return NOBODY;
    }
    if (is_remote_app_active() && hasServerCapability(key == KEY_Contacts ? REMOTE_CONTACTS : REMOTE_CALL_LOG))
        return TASK_REMOTEAPP;
    return key == KEY_Contacts ? TASK_ADDRBK : TASK_CALLLOG;
}

int KeyRouter::openMenu() {
    if (isStationLocked()) {
        enterScreenLock();
        tAlert_send(stCLICK);
        return NOBODY;
    }
    if (m_focus.application() == UIAPP_REMOTEAPP || m_focus.application() == UIAPP_OPTIONS)
        return taskOfApplication(m_focus.application());
    m_focus.request(UIAPP_OPTIONS);
    return NOBODY;
}

int KeyRouter::showPhone() {
    if (m_focus.application() == UIAPP_REMOTEAPP)
        return TASK_REMOTEAPP;
    if (m_focus.application() == UIAPP_CONTACTS)
        closeContactsScreen();
    if (m_focus.application() != UIAPP_PHONE)
        m_focus.request(UIAPP_PHONE);
    return TASK_PHONE;
}
