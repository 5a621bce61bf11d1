#include "application/options/optionsApp.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/phoneQuestions.h"
#include "application/options/labels/relabelScreens.h"
#include "application/options/optionRights.h"
#include "application/options/screenTable.h"
#include "application/options/settings/levelScreens.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/idleTimer.h"
#include "application/uimgr/services/powerQuestions.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/messages/inbox.h"
#include "core/messages/to/backupResults.h"
#include "core/messages/to/options.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/relabel.h"
#include "core/messages/to/usbContacts.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

// It may replace the page that holds it.
void run(OptionAction action) {
    if (action)
        action();
}

// The page is built anew after every message, which is all that these ask for.
bool onlyChangesPage(const TaskMessage& message) {
    return message.is(WENT_OFF_HOOK) || message.is(WENT_ON_HOOK) || message.is(ALL_CALLS_IDLE) ||
           message.is(CALL_RINGS) || message.is(RINGING_CALL_GONE) || message.is(RING) ||
           message.is(AGENT_STATE_CHANGED) || message.is(OPTION_BITS_CHANGED) || message.is(LANGUAGE_CHANGED) ||
           message.is(STATION_UNLOCKED) || message.is(KEY_RELEASED) || message.is(TEXT_MODE_REPLY) ||
           message.is(BUTTON_WITHDRAWN) || message.is(USB_DRIVE_REMOVED) || message.is(MODULES_CHANGED);
}

}  // namespace

OptionsApp::OptionsApp() {
    for (const OptionScreenRow& row : optionScreens()) {
        m_screens[row.id] = row.make();
        m_screens[row.id]->m_app = this;
    }
    refreshScreens();
}

COptScreen* OptionsApp::screen(OptionScreenId id) const {
    const auto found = m_screens.find(id);
    return found == m_screens.end() ? nullptr : found->second.get();
}

void OptionsApp::showScreen(OptionScreenId id) {
    if (current())
        current()->close();
    m_current = id;
    m_view.startAnew();
    if (current())
        current()->open();
}

void OptionsApp::showParentScreen() {
    showScreen(std::ranges::find(optionScreens(), m_current, &OptionScreenRow::id)->parent);
}

void OptionsApp::refreshScreens() {
    for (const auto& [id, screen] : m_screens)
        screen->reloadSettings();
}

void OptionsApp::display() {
    if (current())
        m_view.show(current()->buildLines());
}

// --- Messages ---

bool OptionsApp::take(const TaskMessage& message) {
    bool known = m_userChange.take(message) || onlyChangesPage(message);
    for (const auto& [id, screen] : m_screens)
        known |= screen->take(message);
    known |= takeOwn(message);
    display();
    return known;
}

bool OptionsApp::takeOwn(const TaskMessage& message) {
    if (const auto key = message.is(KEY_STROKE) ? message.get(KEY_STROKE) : message.get(KEY_PRESSED)) {
        takeKey(key->keyCode);
    } else if (const auto focus = message.get(FOCUS_SET)) {
        takeFocus(*focus);
    } else if (message.is(TEXT_MODE_WITHDRAWN)) {
        acknowledgeTextMode();
    } else if (message.is(USER_LOGGED_OFF) || message.is(STATION_LOCKED)) {  // who comes next does not find them open
        showScreen(OptionScreenId::none);
        m_next = OptionScreenId::mainList;
        releaseFocus(UIAPP_OPTIONS);
    } else if (message.is(CREATE_GREETING)) {
        comeForward(OptionScreenId::greetings);
    } else if (message.is(START_RELABELLING)) {
        startRelabelFromModule();
    } else {
        return false;
    }
    return true;
}

void OptionsApp::comeForward(OptionScreenId screen) {
    m_next = screen;
    if (current())
        showScreen(std::exchange(m_next, OptionScreenId::mainList));
    requestFocus(UIAPP_OPTIONS, UIAPP_OPTIONS);
}

void OptionsApp::startRelabelFromModule() {
    const bool mayRelabel = hasRight(MAY_CHANGE_SETTINGS) && !CCallMgr::IsNativeMode() &&
                            CUIMgr::getInstance()->getFocusApp() != UIAPP_CRAFT;
    if (CCallMgr::IsStationLocked())
        powerManager->EnterScreenLock();
    else if (!mayRelabel)
        return playErrorTone();
    else if (m_current != OptionScreenId::relabel)
        comeForward(OptionScreenId::relabel);
    playKeyClick();
}

// A screen that only lends the display comes back, but without what was not saved.
void OptionsApp::takeFocus(const FocusSetMsg& focus) {
    if (focus.gained) {
        showScreen(std::exchange(m_next, OptionScreenId::mainList));
        display();
        CViewManager::getInstance()->showScreen(TASK_OPTIONS);
    } else {
        m_next = focus.pending && current() ? m_current : OptionScreenId::mainList;
        showScreen(OptionScreenId::none);
    }
    acknowledgeFocus(focus);
}

// --- Keys ---

void OptionsApp::takeKey(int key) {
    if (!current())
        return;
    m_refused = false;
    if (!current()->controlScreen(key))
        workUsualKey(key);
    m_refused ? playErrorTone() : playKeyClick();
}

void OptionsApp::workUsualKey(int key) {
    if (key == KEY_NavOk) {
        actOnSelection();
    } else if (keyClass(key) == KEY_CLASS_SOFT) {
        run(m_view.page().keys.at(keyIndex(key)).act);
    } else if (keyClass(key) == KEY_CLASS_LINE && m_view.selectBeside(key)) {
        const OptionAction act = m_view.page().rows[m_view.selectedRow()].act;
        act ? act() : current()->onSelection();
    } else if (m_view.scroll(key)) {
        current()->onSelection();
    }
}

void OptionsApp::actOnSelection() {
    const OptionPage& page = m_view.page();
    const bool rowActs = m_view.selectedRow() < std::ssize(page.rows) && page.rows[m_view.selectedRow()].act;
    run(rowActs ? page.rows[m_view.selectedRow()].act : page.confirm);
}

int tOptionsApp() {
    std::optional<OptionsApp> options;
    return Inbox(TASK_OPTIONS)
        .serve({.initialise = [&] { options.emplace(); },
                .take = [&](const TaskMessage& message) { return options->take(message); },
                .deafUntilInitialised = true});
}

void answerOptionsQuestions() {
    chosenBrightness.answerWith(backlightOnDisplay);
    isRelabelling.answerWith(CRelabelLabels::isOpen);
}
