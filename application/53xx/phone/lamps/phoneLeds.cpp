#include "application/53xx/phone/lamps/phoneLeds.h"

#include <utility>

#include "application/53xx/phone/phoneDelegates.h"
#include "application/53xx/phone/remoteApp/remoteAppData.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/uimgr/services/uiMgr.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/simulator/lamps.h"
#include "platform/board/board.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr int CLIENT_REMOTE_APP = 2, CLIENT_PHONE = 6, CLIENT_CALL_LOG = 8;
constexpr int LINE_KEYS = 8, PANEL_KEYS = 8;
constexpr int LAMP_FIRST_PANEL_KEY = 10, LAMP_OTHER_PANEL_PAGE = 23;

LampRate steadyIf(bool on) {
    return on ? LampRate::steady : LampRate::off;
}

// For a team button the select lamp means that the team member is busy. The status lamp alone means that the member's
// calls are forwarded.
LampRate shownStatus(const CCaFb& button) {
    const auto [status, select] = std::pair(button.lamps.statusRate, button.lamps.selectRate);
    if (button.config.feature != FEATURE_TEAM_BUTTON || setting<eDATA_TEAMBTNDISPLAY>() != 1)
        return status;
    if (status == LampRate::steady && select == LampRate::off)
        return LampRate::off;
    return status == LampRate::off && select == LampRate::steady ? LampRate::steady : status;
}

// Some modules have two lamps for each key. They show by steady or flashing light what the phone's own line keys show
// by colour. If LEDMODE is 1, all keys show the server's lamps unchanged.
std::pair<LampRate, LampRate> moduleLampsOf(const CCaFb& button, AppearanceState state) {
    const auto [status, select] = std::pair(button.lamps.statusRate, button.lamps.selectRate);
    if (button.config.feature == FEATURE_TEAM_BUTTON && setting<eDATA_TEAMBTNDISPLAY>() == 1)
        return {status == LampRate::steady ? LampRate::off : status, select};
    if (setting<eDATA_LEDMODE>() != 0 || isZpxMode || !button.isCallAppearance() || state == CS_IDLE)
        return {status, select};
    if (isHeldState(state))
        return {LampRate::steady, LampRate::held};
    if (state == CS_ALERTING)
        return {LampRate::off, LampRate::ringing};
    return {status, status};
}

// A line key shows the status lamp in green. Red is also on while the appearance is in use, and marks the idle
// appearance under the cursor.
LampRate redLampOf(const CCaFb& button, AppearanceState state, bool selected) {
    if (!button.isCallAppearance() || state == CS_ALERTING || isHeldState(state))
        return LampRate::off;
    return state == CS_IDLE ? steadyIf(selected) : button.lamps.statusRate;
}

bool showsRinging() {
    constexpr int FLASH_FOR_RINGING = 0x01;
    const bool isWanted = setting<eDATA_AUDASYS>() == 0 || (setting<eDATA_PHNVISUALALERT>() & FLASH_FOR_RINGING);
    return alerterGetFlag() && (isWanted || alerterGetRingVolume() == 0);
}

// With claim = false, releases them.
void claimLineKeyLedsFor(int client, bool claim) {
    const auto changeGroup = claim ? LedMgrControlLa : LedMgrReleaseLa;
    const auto changeLed = claim ? LedMgrControl : LedMgrRelease;
    changeGroup(client);
    for (int key = 0; key < LINE_KEYS; ++key)
        changeLed(client, LAMP_FIRST_LINE_GREEN + key);
}

}  // namespace

PhoneLeds& phoneLeds() {
    static NeverDestroyed<PhoneLeds> leds;
    return *leds;
}

void ledSetLed22FromRate(LampRate rate) {
    LedMgrPattern(CLIENT_CALL_LOG, LAMP_HISTORY, patternOf(rate));
}

void PhoneLeds::Init() {
    for (const int led : {LAMP_RINGER, LAMP_MESSAGE, LAMP_FORWARD})
        LedMgrControl(CLIENT_PHONE, led);
    for (int key = 0; m_model.buttons.model.hasPanelKeys() && key < PANEL_KEYS; ++key)
        LedMgrControl(CLIENT_PHONE, LAMP_FIRST_PANEL_KEY + key);
}

void PhoneLeds::claimLineKeyLeds(bool claim) {
    claimLineKeyLedsFor(CLIENT_PHONE, claim);
}

void PhoneLeds::claimLineKeyLedsForRemoteApp(bool toRemoteApp) {
    claimLineKeyLedsFor(CLIENT_REMOTE_APP, toRemoteApp);
}

void PhoneLeds::claimHistoryLed(bool claim) {
    if (!claim)
        return LedMgrRelease(CLIENT_PHONE, LAMP_HISTORY);
    LedMgrPattern(CLIENT_PHONE, LAMP_HISTORY, patternOf(LampRate::off));
    LedMgrControl(CLIENT_PHONE, LAMP_HISTORY);
}

void PhoneLeds::set(int client, int led, LampRate rate) {
    const auto [shown, isNew] = m_shown.try_emplace({client, led}, rate);
    if (std::exchange(shown->second, rate) != rate || isNew)
        LedMgrPattern(client, led, patternOf(rate));
}

void PhoneLeds::RefreshLeds() {
    showLineKeys();
    showIndicators();
    showModuleKeys();
    if (m_model.buttons.model.hasPanelKeys())
        showPanelKeys();
    if (is_remote_app_active())
        showRemoteAppKeys();
}

void PhoneLeds::showLineKeys() {
    const CPhoneScreen& screen = CPhoneScreen::GetInstance();
    const bool showsServerLamps = setting<eDATA_LEDMODE>() == 1;
    for (int key = 0; const auto [index, selected] : screen.buttonsOnPage()) {
        LampRate red = LampRate::off, green = LampRate::off;
        if (index != NO_BUTTON && screen.isShown()) {
            const CCaFb& button = m_model.buttons[index];
            red = showsServerLamps ? button.lamps.selectRate : redLampOf(button, m_model.states.State(index), selected);
            green = showsServerLamps ? button.lamps.statusRate : shownStatus(button);
        }
        set(CLIENT_PHONE, LAMP_FIRST_LINE_RED + key, red);
        set(CLIENT_PHONE, LAMP_FIRST_LINE_GREEN + key++, green);
    }
}

// Small displays have line keys on both sides. Lists with one column use the keys on the right.
void PhoneLeds::showRemoteAppKeys() {
    const bool hasOneSide = ordinaryLayout().isLarge();
    const bool usesBoth = LockedRemoteAppData()->layout == RemoteAppData::Layout::block;
    const int firstKey = hasOneSide || usesBoth ? 0 : LINE_KEYS / 2;
    for (int key = firstKey; key < LINE_KEYS; ++key) {
        const ButtonLamps& lamps = m_model.buttons[key - firstKey].lamps;
        set(CLIENT_REMOTE_APP, LAMP_FIRST_LINE_RED + key, lamps.selectRate);
        set(CLIENT_REMOTE_APP, LAMP_FIRST_LINE_GREEN + key, lamps.statusRate);
    }
}

void PhoneLeds::showPanelKeys() {
    constexpr int FIRST_BUTTON = 3, PAGES = 2;
    const bool allOff = isRelabelling();
    const int firstOfPage = CPhoneScreen::GetInstance().sideKeyButton(0);
    bool otherPageIsBusy = false;
    for (const CCaFb& button : m_model.buttons.phoneAndModules().subspan(FIRST_BUTTON, PAGES * PANEL_KEYS)) {
        if (const int key = button.index - firstOfPage; key >= 0 && key < PANEL_KEYS)
            set(CLIENT_PHONE, LAMP_FIRST_PANEL_KEY + key, allOff ? LampRate::off : shownStatus(button));
        else
            otherPageIsBusy |= button.isCallAppearance() && button.lamps.isLit();
    }
    set(CLIENT_PHONE, LAMP_OTHER_PANEL_PAGE, steadyIf(otherPageIsBusy && !allOff));
}

void PhoneLeds::showIndicators() {
    const bool forwards = std::ranges::any_of(m_model.buttons.phoneAndModules(), [](const CCaFb& button) {
        return IsFeatureStatusCode(button.config.feature) && button.lamps.statusRate == LampRate::steady;
    });
    set(CLIENT_PHONE, LAMP_MESSAGE, m_model.messageLamp);
    set(CLIENT_PHONE, LAMP_RINGER, !m_model.nativeMode && showsRinging() ? LampRate::ringing : m_model.messageLamp);
    set(CLIENT_PHONE, LAMP_FORWARD, steadyIf(forwards && !isZpxMode));
}

void PhoneLeds::showModuleKeys() {
    for (int position = 0; position < m_model.buttons.modules * BUTTONS_PER_MODULE; ++position)
        if (const ModuleKey key = moduleKey(m_model.buttons[PHONE_BUTTONS + position]);
            std::exchange(m_moduleKeys[position], key) != key)
            buttonModules->show(position + 1, key);
}

// In native mode the keys of modules are blank.
ModuleKey PhoneLeds::moduleKey(const CCaFb& button) const {
    if (m_model.nativeMode)
        return {};
    const LampRate status = button.lamps.statusRate;
    const AppearanceState state = m_model.states.State(button.index);
    const bool teamIsCalled =
        button.config.feature == FEATURE_TEAM_BUTTON && (status == LampRate::held || status == LampRate::ringing);
    const auto [statusLamp, selectLamp] = moduleLampsOf(button, state);
    ModuleKey key{.label = button.label,
                  .lamp = shownStatus(button),
                  .statusLamp = statusLamp,
                  .selectLamp = selectLamp,
                  .icon = CPhoneScreen::GetInstance().iconOf(button.index),
                  .flashes = teamIsCalled || state == CS_ALERTING};
    if (m_model.callersOnTopLine && key.label.size() > 2 &&
        key.label.end()[-2] == u':')  // on modules the letter always comes first
        key.label = std::u16string{key.label.back(), u':'} + key.label.substr(0, key.label.size() - 2);
    return key;
}
