#include "application/53xx/phone/screen/phoneScreen.h"

#include <atomic>

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/display/serverDisplay.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "application/53xx/phone/screen/lists/callCursor.h"
#include "application/53xx/phone/screen/pageComposer.h"
#include "application/53xx/phone/screen/phonePanels.h"
#include "application/53xx/phone/screen/rows/agentLines.h"
#include "application/53xx/phone/screen/screenTexts.h"
#include "application/53xx/phone/screen/sidePanel.h"
#include "application/53xx/phone/screen/softKeys/softKeyPress.h"
#include "application/uimgr/services/alertTones.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/parser.h"
#include "core/messages/to/relabel.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/panel/softKeyGuard.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "platform/lifetime/neverDestroyed.h"

struct CPhoneScreen::Parts {
    PhoneSnapshot snapshot;
    PhoneViews views{snapshot};
    CallCursor callCursor{views.calls, snapshot};
    ButtonRows rows{snapshot};
    SoftKeyPress softKeys{snapshot, views};
    SidePanel sidePanel{snapshot};
    PageComposer composer{snapshot, views, rows};
    PhonePanels panels;

    std::atomic<bool> stationLocked{false};
    std::atomic<bool> shown{false};
    bool hadInfoLine = false;

    void publish() const;
    bool showsInfoLine() const { return views.isShown() && views.hasInfoLine(); }
    void draw(bool comesToFront);
    CScrollPanel& panel() { return panels.panelOf(views.viewNumber()); }
    void playSelectedGreeting() const;
};

// Updates what the display and other applications know about the phone screen.
void CPhoneScreen::Parts::publish() const {
    displayState.phoneHasTwoColumns = views.IsTwoColumn();
    displayState.phoneScreenState = views.viewNumber();
}

void CPhoneScreen::Parts::draw(bool comesToFront) {
    publish();
    if (views.isShown())
        panels.show(composer.page(softKeys.showsSecondPage()), comesToFront);
    panels.show(composer.topLineCall());
    sidePanel.show();
    const bool hasInfoLine = showsInfoLine();
    if (std::exchange(hadInfoLine, hasInfoLine) != hasInfoLine)
        serverDisplay().showGeneralText();
}

void CPhoneScreen::Parts::playSelectedGreeting() const {
    if (!snapshot.greetingPlays && views.greetings.count() > 0)
        eptPlayGtg(snapshot.agent.greetings[views.greetings.selected()].file);
}

CPhoneScreen::CPhoneScreen() : m_parts(std::make_unique<Parts>()) {}

CPhoneScreen::~CPhoneScreen() = default;

CPhoneScreen& CPhoneScreen::GetInstance() {
    static NeverDestroyed<CPhoneScreen> screen;
    return *screen;
}

CPhoneScreen::Parts& CPhoneScreen::current() const {
    Parts& parts = *m_parts;
    parts.snapshot.gather();
    parts.snapshot.stationLocked = parts.stationLocked;
    parts.views.applySnapshot();
    parts.rows.updateIncomingCalls();
    parts.softKeys.applySnapshot();
    return parts;
}

void CPhoneScreen::Init() {
    current().publish();
}

void CPhoneScreen::redraw() {
    current().draw(false);
}

void CPhoneScreen::reset() {
    m_parts->views.reset();
    m_parts->sidePanel.reset();
}

bool CPhoneScreen::IsStationLocked() const {
    return m_parts->stationLocked;
}

bool CPhoneScreen::isShown() const {
    return m_parts->shown;
}

void CPhoneScreen::onStationLock(bool locked) {
    m_parts->stationLocked = locked;
}

void CPhoneScreen::OnPhoneFocus(bool gained, bool lent) {
    m_parts->shown = gained;
    m_parts->views.onFocusChanged(gained, lent);
    current().draw(gained);
}

StatusLineRecord CPhoneScreen::agentTitle(bool withArrows, int titleId) const {
    const CallLock lock;
    return agentTitleLine(current().snapshot, withArrows, textOf(titleId));
}

bool CPhoneScreen::showsInfoLine() const {
    return current().showsInfoLine();
}

int CPhoneScreen::iconOf(int button) const {
    return ::iconOf(m_parts->snapshot.button(button));
}

// --- Views ---

PhoneView CPhoneScreen::view() const {
    return current().views.view();
}

void CPhoneScreen::ShowCAView() {
    m_parts->views.show(PhoneView::calls);
}

void CPhoneScreen::bringCallsToFront() {
    if (!isShown() || !isEditingNumber())
        current().views.bringToFront(PhoneView::calls);
}

void CPhoneScreen::ReturnToCAView() {
    if (!current().views.conference.isActive())  // otherwise the conference list presses this key when it closes
        SendDCPbtn(NORMAL_DISPLAY_KEY);
    m_parts->views.ReturnToCAView();
}

void CPhoneScreen::LeaveSpecialView() {
    if (view() != PhoneView::features)
        m_parts->views.ReturnToCAView();
}

void CPhoneScreen::ShowFeatureStatusView() {
    current().views.bringToFront(PhoneView::forwarding);
}

void CPhoneScreen::ToggleFeatureView() {
    const PhoneView shown = view();
    if (isShown() && (shown == PhoneView::calls || shown == PhoneView::features))
        m_parts->views.show(shown == PhoneView::calls ? PhoneView::features : PhoneView::calls);
}

// --- Dialling with editing ---

bool CPhoneScreen::isEditingNumber() const {
    return view() == PhoneView::editDial;
}

// Digits that arrive before the phone application has the display are stored for the view.
bool CPhoneScreen::EditDialKey(int key) {
    Parts& parts = current();
    parts.views.openOverlay(PhoneView::editDial);
    parts.draw(false);
    if (!isShown()) {
        if (keyClass(key) == KEY_CLASS_DIAL_PAD)
            parts.views.editedNumber += DIAL_PAD[keyIndex(key)];
        return true;
    }
    const bool hadRoom = parts.panel().handleEditKey(key) != CPanel::EDIT_NO_ROOM;
    parts.views.editedNumber = parts.panel().getEditText();
    return hadRoom;
}

bool CPhoneScreen::dialEditedNumber() {
    if (!isEditingNumber())
        return false;
    m_parts->softKeys.dialEditedNumber();
    return true;
}

// Lifting the handset answers a ringing call, which the server may already have connected.
bool CPhoneScreen::OffHookInView() {
    const bool answersCall = alerterGetFlag() || current().snapshot.isTalkingOrInSetUp();
    if (answersCall && isEditingNumber())
        ShowCAView();
    return dialEditedNumber();
}

void CPhoneScreen::LeaveOverlayView() {
    m_parts->views.LeaveOverlayView();
}

// --- Keys ---

int CPhoneScreen::SelectLine(int lineKey) {
    PhoneViews& views = current().views;
    const int cell = views.cellOfLineKey(lineKey);
    if (views.view() == PhoneView::nativeMode)
        return cell == 0 ? NATIVE_BUTTON : NO_BUTTON;
    const int position = views.cursor() ? views.cursor()->entryAt(cell) : -1;
    if (position < 0)
        return NO_BUTTON;
    views.cursor()->select(position);
    if (views.view() == PhoneView::greetings)
        m_parts->playSelectedGreeting();
    return views.buttonList() ? views.buttonList()->selectedButton() : NO_BUTTON;
}

int CPhoneScreen::SelectedButton() {
    const PhoneViews& views = current().views;
    if (views.view() == PhoneView::nativeMode)
        return NATIVE_BUTTON;
    if (views.view() == PhoneView::greetings) {
        m_parts->playSelectedGreeting();
        return PRESS_HANDLED;
    }
    const int button = views.buttonList() ? views.buttonList()->selectedButton() : NO_BUTTON;
    return m_parts->softKeys.LinePressShortcut(button) ? PRESS_HANDLED : button;
}

void CPhoneScreen::LineUp() {
    current().views.moveLine(-1);
}

void CPhoneScreen::LineDown() {
    current().views.moveLine(1);
}

void CPhoneScreen::PageUp() {
    current().views.movePage(-1);
}

void CPhoneScreen::PageDown() {
    current().views.movePage(1);
}

// The panel knows which soft key is at this position. It also handles the keys for editing the number, and the one that
// shows more soft keys.
bool CPhoneScreen::pressSoftKey(int position) {
    Parts& parts = current();
    if (!isShown())
        return true;
    parts.draw(false);
    if (!SoftKeyGuard::instance().acceptsPress(position))
        return false;
    const SoftKeys keys = parts.composer.controls(parts.softKeys.showsSecondPage()).keys;
    int index = -1;
    const int kind = parts.panel().handleKey(position, &index);
    if (parts.views.view() == PhoneView::editDial)
        parts.views.editedNumber = parts.panel().getEditText();
    if (kind == SOFTKEY_BACKLIGHT)
        parts.softKeys.press(SoftKey::lightOff);
    else if (index >= 0 && index < std::ssize(keys))
        parts.softKeys.press(keys[index]);
    return true;
}

// --- Side panel ---

int CPhoneScreen::sideKeyButton(int position) const {
    return m_parts->sidePanel.buttonOfKey(position);
}

bool CPhoneScreen::PanelPress(int button) {
    Parts& parts = current();
    if (!parts.sidePanel.exists())
        return false;
    if (isRelabelling()) {
        SendRelabelPress(button);
        return false;
    }
    parts.callCursor.ScrollToCA(button);
    return true;
}

void CPhoneScreen::SendRelabelPress(int button) const {
    const CCaFb& pressed = callModel().buttons[button];
    if (pressed.isAssigned())
        sendToTask(TASK_OPTIONS, RELABEL_PRESS, {.index = button, .isCallAppearance = pressed.isCallAppearance()});
    else
        playErrorTone();
}

void CPhoneScreen::TogglePanelPage() {
    current().sidePanel.TogglePanelPage();
}

// --- The lists ---

int CPhoneScreen::SelectedCA() const {
    return std::max(0, current().views.calls.selectedButton());
}

bool CPhoneScreen::isListed(int button) const {
    return current().views.calls.positionOf(button) >= 0;
}

std::vector<int> CPhoneScreen::buttonsOf(PhoneView view) const {
    const ButtonList* list = current().views.buttonList(view);
    return list ? list->buttons() : std::vector<int>();
}

std::vector<CPhoneScreen::KeyedRow> CPhoneScreen::buttonsOnPage() const {
    const PhoneViews& views = m_parts->views;
    std::vector<KeyedRow> rows(DisplayLayout::MAX_LINES);
    for (int key = 0; key < std::ssize(rows); ++key) {
        const int cell = views.hasLampOfRow(key) ? views.cellOfLineKey(key) : -1;
        if (const ButtonList* list = views.buttonList()) {
            const int position = list->cursor.entryAt(cell);
            rows[key] = {list->buttonAt(position), position == list->cursor.selected()};
        } else if (views.view() == PhoneView::nativeMode && cell == 0) {
            rows[key] = {NATIVE_BUTTON, true};
        }
    }
    return rows;
}

// --- The cursor follows the calls ---

void CPhoneScreen::ScrollToCA(int button) {
    current().callCursor.ScrollToCA(button);
}

void CPhoneScreen::FollowNewCall(int button) {
    current().callCursor.SelectCALine(button);
}

void CPhoneScreen::SelectChangedCA(int button) {
    current().callCursor.SelectChangedCA(button);
}

void CPhoneScreen::SelectAfterSelectedChange(int button) {
    current().callCursor.SelectAfterSelectedChange(button);
}

void CPhoneScreen::SelectNewCall(int button) {
    current().callCursor.SelectNewCall(button);
}

void CPhoneScreen::SelectAfterRelease(int button) {
    current().callCursor.SelectAfterRelease(button);
}

void CPhoneScreen::SelectCA(int button) {
    current().callCursor.SelectCA(button);
}

void CPhoneScreen::SelectCurrentCA(int button) {
    current().callCursor.SelectCurrentCA(button);
}

void CPhoneScreen::SelectHeldOnIdle(int button) {
    current().callCursor.SelectHeldOnIdle(button);
}

void CPhoneScreen::SelectHeldCA(int lastHeld) {
    current().callCursor.SelectHeldCA(lastHeld);
}

int CPhoneScreen::SelectRememberedCA() {
    return current().callCursor.SelectRememberedCA();
}

void CPhoneScreen::onDropKey() {
    m_parts->callCursor.onDropKey();
}

// --- The parties of a conference ---

bool CPhoneScreen::awaitsDisplayLine() const {
    return m_parts->views.conference.isStepping();
}

void CPhoneScreen::DisplayTimeout() {
    const std::u16string_view line = callModel().display.text().substr(0, DisplayLine::GENERAL_TEXT_LENGTH);
    m_parts->views.conference.handleDisplayLine(collapseSpaces(line));
}

void CPhoneScreen::endConferenceList(int call) {
    m_parts->views.conference.stopForCall(call);
}

void CPhoneScreen::conferenceKeyDenied() {
    m_parts->views.conference.stopStepping();
}
