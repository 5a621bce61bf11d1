#include "application/options/optionsApp.h"

#include <optional>
#include <utility>

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/options/labels/relabelScreens.h"
#include "application/options/network/vpnOption.h"
#include "application/options/optionRights.h"
#include "application/options/optionScreenId.h"
#include "application/options/screenTable.h"
#include "application/options/settings/levelScreens.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/idleTimer.h"
#include "application/uimgr/services/powerDelegate.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/messages/inbox.h"
#include "core/messages/to/backupResults.h"
#include "core/messages/to/options.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/relabel.h"
#include "core/messages/to/usbContacts.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

// These messages need no handling, since the page is rebuilt after every message.
bool onlyChangesPage(const TaskMessage& message) {
    return message.is(WENT_OFF_HOOK) || message.is(WENT_ON_HOOK) || message.is(ALL_CALLS_IDLE) ||
           message.is(CALL_RINGS) || message.is(RINGING_CALL_GONE) || message.is(RING) ||
           message.is(AGENT_STATE_CHANGED) || message.is(OPTION_BITS_CHANGED) || message.is(LANGUAGE_CHANGED) ||
           message.is(STATION_UNLOCKED) || message.is(KEY_RELEASED) || message.is(TEXT_MODE_REPLY) ||
           message.is(BUTTON_WITHDRAWN) || message.is(USB_DRIVE_REMOVED) || message.is(MODULES_CHANGED) ||
           message.is(AUDIO_PUSH_BEGAN) || message.is(AUDIO_PUSH_ENDED);
}

}  // namespace

OptionsApp::OptionsApp()
    : m_menu(UIAPP_OPTIONS, optionScreens(),
             [](bool withArrows) { return CPhoneScreen::GetInstance().agentTitle(withArrows); }),
      m_next(OptionScreenId::mainList) {
    m_menu.reloadSettings();
}

bool OptionsApp::handle(const TaskMessage& message) {
    bool known = m_userOptions.handle(message) || onlyChangesPage(message);
    known |= m_menu.handle(message);
    known |= handleOwnMessage(message);
    m_menu.display();
    return known;
}

bool OptionsApp::handleOwnMessage(const TaskMessage& message) {
    if (const auto key = message.is(KEY_STROKE) ? message.get(KEY_STROKE) : message.get(KEY_PRESSED)) {
        handleKey(key->keyCode);
    } else if (const auto focus = message.get(FOCUS_SET)) {
        onFocusChanged(*focus);
    } else if (message.is(TEXT_MODE_WITHDRAWN)) {
        acknowledgeTextMode();
    } else if (message.is(USER_LOGGED_OFF) || message.is(STATION_LOCKED)) {
        // The options must not stay open for the next user.
        m_menu.showScreen(OptionScreenId::none);
        m_next = OptionScreenId::mainList;
        releaseFocus(UIAPP_OPTIONS);
    } else if (message.is(CREATE_GREETING)) {
        openAt(OptionScreenId::greetings);
    } else if (message.is(START_RELABELLING)) {
        startRelabelFromModule();
    } else {
        return false;
    }
    return true;
}

// The Menu key always leads back to the main list.
void OptionsApp::handleKey(int key) {
    if (key == KEY_A_MENU && m_menu.current() != m_menu.screen(OptionScreenId::mainList))
        m_menu.showScreen(OptionScreenId::mainList);
    m_menu.handleKey(key);
}

void OptionsApp::openAt(ScreenId screen) {
    m_next = screen;
    if (m_menu.current())
        m_menu.showScreen(std::exchange(m_next, OptionScreenId::mainList));
    requestFocus(UIAPP_OPTIONS, UIAPP_OPTIONS);
}

void OptionsApp::startRelabelFromModule() {
    const bool mayRelabel = hasRight(MAY_CHANGE_SETTINGS) && !CCallMgr::IsNativeMode() &&
                            CUIMgr::getInstance()->getFocusApp() != UIAPP_CRAFT;
    if (CCallMgr::IsStationLocked())
        powerManager->EnterScreenLock();
    else if (!mayRelabel)
        return playErrorTone();
    else if (m_menu.currentId() != OptionScreenId::relabel)
        openAt(OptionScreenId::relabel);
    playKeyClick();
}

// If the options lose the focus temporarily, the same screen is shown again afterwards, without unsaved changes.
void OptionsApp::onFocusChanged(const FocusSetMsg& focus) {
    if (focus.gained) {
        m_menu.showScreen(std::exchange(m_next, OptionScreenId::mainList));
        m_menu.display();
        CViewManager::getInstance()->showScreen(TASK_OPTIONS);
    } else {
        m_next = focus.pending && m_menu.current() ? m_menu.currentId() : OptionScreenId::mainList;
        m_menu.showScreen(OptionScreenId::none);
        // Not during a call: the user may want to change more VPN settings after it.
        if (!focus.pending && CCallMgr::calls().AllCallsIdle())
            restartIfVpnChanged();
    }
    acknowledgeFocus(focus);
}

int tOptionsApp() {
    std::optional<OptionsApp> options;
    return Inbox(TASK_OPTIONS)
        .serve({.initialise = [&] { options.emplace(); },
                .handle = [&](const TaskMessage& message) { return options->handle(message); },
                .requiresInit = true});
}

void bindOptionsDelegates() {
    chosenBrightness.bind(chosenBacklight);
    isRelabelling.bind(CRelabelLabels::isOpen);
}
