/*
 * Shows the screens of the server and returns the user's keys to it. Messages to the task arrive
 * in handle(): events and timers lead to changes in the shared RemoteAppData, and show() then
 * copies that data into m_data and sets up the list or the form. The panels fetch their rows
 * through cbLineUpdate(), which reads this copy or the open form, so show() must run after each
 * change that is to be visible. While the application is in the background, the data keeps
 * changing without being drawn.
 */
#include "application/53xx/phone/remoteApp/remoteAppScreen.h"

#include <algorithm>
#include <atomic>

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/lamps/phoneLeds.h"
#include "application/53xx/phone/remoteApp/remoteAppLines.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/topLine.h"
#include "core/messages/to/uiManager.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

constexpr MessageKind<> CLOCK_TICK{1002}, ALTERNATE_TEXTS{1003};
// These are indexes into the lines and count from 0, whereas markedLine counts from 1. Hence the
// extra "- 1" wherever the two meet.
constexpr int TITLE = 1, SUB_TITLE = 2, FIRST_LIST_LINE = 3;

// Set by the first accepted event and cleared by close(), whatever application is in front. Having
// the focus is a separate state, m_isInFront.
std::atomic<bool> isActiveNow{false};
const RemoteAppForm* form = nullptr;  // nullptr if the remote application is not running

CScrollPanel& panelOf(int view, PanelType type) {
    // The cast to a reference throws std::bad_cast if the view already has a panel of another
    // class.
    return dynamic_cast<CScrollPanel&>(*CViewManager::getInstance()->getOrCreatePanel(TASK_REMOTEAPP, view, 0, type));
}

// The last line that the server describes has the soft keys.
int linesOfList() {
    CallLock lock;
    // Takes away the three lines above the list and the one with the soft keys: 10 lines leave 6
    // for the list.
    return callModel().buttons.model.remoteAppLines - 1 - FIRST_LIST_LINE;
}

struct KeyEvent {
    int key;
    uint8_t value;
};
// The values sent to the server for keys without a function on the phone itself. An open form sees
// the keys first, so the arrows reach this table only when no form is open.
constexpr KeyEvent KEY_EVENTS[] = {
    {KEY_Sk1, 4},        {KEY_Sk2, 6},      {KEY_Sk3, 8},       {KEY_Sk4, 36},     {KEY_NavLeft, 10},
    {KEY_NavRight, 12},  {KEY_NavDown, 14}, {KEY_NavUp, 18},    {KEY_NavOk, 20},   {KEY_NavDownPage, 66},
    {KEY_NavUpPage, 68}, {KEY_CallLog, 26}, {KEY_Contacts, 30}, {KEY_Forward, 34}, {KEY_A_MENU, 88},
};

}  // namespace

bool RemoteAppScreen::isActive() {
    return isActiveNow;
}

bool RemoteAppScreen::formHasRoom() {
    // Without a form the answer is true, so that typing elsewhere is not restricted.
    return !form || form->hasRoom();
}

RemoteAppScreen::RemoteAppScreen()
    : m_panels{panelOf(0, PANEL_SCROLL_ZPX), panelOf(1, PANEL_SCROLL_ZPX), panelOf(2, PANEL_SCROLL_8LINES_ZPX)},
      m_linesOfList(linesOfList()) {
    constexpr int PIXELS_OF_SMALL_LETTER = 5;
    if (!ordinaryLayout().colour)
        LockedRemoteAppData()->charWidth = PIXELS_OF_SMALL_LETTER;
    form = &m_form;
    for (CScrollPanel* panel : {&m_panels.list, &m_panels.form, &m_panels.block})
        panel->setScrollInterface(this);
    CViewManager::getInstance()->setCurrentScrollPanel(TASK_REMOTEAPP, 0, 0);
}

RemoteAppScreen::~RemoteAppScreen() {
    // The pointer and the panels' callbacks refer to this object and must not outlive it.
    form = nullptr;
    for (CScrollPanel* panel : {&m_panels.list, &m_panels.form, &m_panels.block})
        panel->setScrollInterface(nullptr);
}

// Returns true for the messages that belong to this application, including a few at the end that
// need no action, and false for those that it does not know.
bool RemoteAppScreen::handle(const TaskMessage& message) {
    if (const auto event = message.get(REMOTE_APP_EVENT))
        handleEvent(*event);
    else if (const auto focus = message.get(FOCUS_SET))
        onFocusChanged(*focus);
    else if (const auto key = message.get(KEY_PRESSED))
        handleKey(key->keyCode);
    else if (message.is(USER_LOGGED_OFF) || message.is(REMOTE_APP_ENDS))
        close();
    else if (message.is(CLOCK_TICK))
        countSeconds();
    else if (message.is(ALTERNATE_TEXTS))
        alternateTexts();
    else if (message.is(TEXT_MODE_WITHDRAWN))
        acknowledgeTextMode();
    else if (message.is(WENT_ON_HOOK))
        reclaimDialPad();
    else
        return message.is(KEY_RELEASED) || message.is(TEXT_MODE_REPLY) || message.is(MODULES_CHANGED) ||
               message.is(WENT_OFF_HOOK);
    return true;
}

// --- Events from the server ---

// Other servers may send such stimuli, too, but only the small-office server may draw the screen.
void RemoteAppScreen::handleEvent(RemoteAppEvent event) {
    if (!isZpxMode)
        return;
    if (event == RemoteAppEvent::formOverdue)
        return requestFormAgain();
    // A form event may also arrive for an incomplete form. Only the complete one opens the form
    // and may bring the application to the front.
    const bool beginsForm = event == RemoteAppEvent::form && LockedRemoteAppData()->formComplete;
    if (event == RemoteAppEvent::screen)
        m_form.close();
    // One lock covers both the flag and the copying of the lines, so no other task can change the
    // form in between. The block ends before startClock() and show(), which take the lock
    // themselves.
    if (beginsForm) {
        const LockedRemoteAppData data;
        data->formIsOpen = true;
        m_form.open(*data);
    }
    isActiveNow = true;
    startClock();
    if (event == RemoteAppEvent::topLine)
        sendToTask(TASK_TOPLINE, TOP_LINE_REMOTE_APP);
    // In the background, only a new screen or a complete form asks for the focus. Other changes
    // wait in the shared data until onFocusChanged() draws them.
    if (m_isInFront)
        show();
    else if (event == RemoteAppEvent::screen || beginsForm)
        requestFocus(UIAPP_REMOTEAPP, UIAPP_REMOTEAPP);
}

// The form has not arrived in time, unless its last part has just arrived.
void RemoteAppScreen::requestFormAgain() {
    const LockedRemoteAppData data;
    if (data->formComplete)
        return;
    // Empties the parts received so far, so that the repeated form does not mix with them. The
    // lock is held from the check on, so the last part cannot slip in between.
    data->editLines = {};
    ccms_send_form_answer(data->messageId, FormStatus::resendForm, {});
}

void RemoteAppScreen::close() {
    // Logging off and the end of the application can both arrive; only the first releases the
    // focus and resets the top line.
    if (!isActiveNow.exchange(false))
        return;
    m_form.close();
    m_clockTimer.cancel();
    m_alternateTimer.cancel();
    sendToTask(TASK_TOPLINE, TOP_LINE_RESET);
    releaseFocus(UIAPP_REMOTEAPP);
}

// --- The screen ---

void RemoteAppScreen::onFocusChanged(const FocusSetMsg& focus) {
    m_isInFront = focus.gained;
    PhoneLeds::claimLineKeyLedsForRemoteApp(focus.gained);
    if (focus.gained) {
        // Another application may have used the dial pad in the meantime, so an open form has to
        // ask for it again.
        if (m_form.isOpen())
            m_form.claimDialPad();
        show();
        CViewManager::getInstance()->showScreen(TASK_REMOTEAPP);
    }
    acknowledgeFocus(focus);
}

// A call uses the dial pad. Without this, the digits that the user types into the form after the call would be dialled.
void RemoteAppScreen::reclaimDialPad() const {
    // In the background, the claim would take the dial pad from the application in front.
    // onFocusChanged() makes up for it later.
    if (m_isInFront && m_form.isOpen())
        m_form.claimDialPad();
}

CScrollPanel& RemoteAppScreen::listPanel() const {
    return m_data.layout == RemoteAppData::Layout::block ? m_panels.block : m_panels.list;
}

int RemoteAppScreen::listLines() const {
    constexpr int MORE_LINES_OF_BLOCK = 4;
    return m_linesOfList + (m_data.layout == RemoteAppData::Layout::block ? MORE_LINES_OF_BLOCK : 0);
}

void RemoteAppScreen::show() {
    // Drawing from a copy keeps one picture consistent, even if the server changes the data while
    // the panel asks for its rows. listPanel() and listLines() also depend on the layout in it.
    m_data = *LockedRemoteAppData();
    if (m_form.isOpen())
        showForm();
    else
        showList();
    // A redraw does not restart a running interval, so frequent updates cannot hold up the
    // alternation.
    if (!m_alternateTimer.isRunning() && !m_data.altText.empty())
        m_alternateTimer.start(2s, TASK_REMOTEAPP, ALTERNATE_TEXTS);
}

void RemoteAppScreen::showCaptions(CScrollPanel& panel) const {
    panel.setTitleLineData(captionOf(m_data.lines[TITLE]));
    // The form hides the server's sub-title but keeps its title.
    panel.setSubTitleLineData(m_form.isOpen() ? StatusLineRecord{.lineMode = LINE_TEXT}
                                              : captionOf(m_data.lines[SUB_TITLE]));
}

void RemoteAppScreen::showSoftKeys(CScrollPanel& panel) const {
    std::array<D_SOFTKEY, RemoteAppData::SOFT_KEYS> keys;
    for (size_t i = 0; i < keys.size(); ++i) {
        keys[i].nType = SOFTKEY_TEXT;
        m_data.softKeyLabels[i].copy(keys[i].label, D_SOFTKEY::LABEL_LENGTH);
    }
    panel.setSoftKeys(keys.data(), static_cast<int>(keys.size()));
}

// The server sends only the visible lines, and their total number for the scroll bar.
void RemoteAppScreen::showList() {
    CScrollPanel& panel = listPanel();
    const int visibleLines = listLines();
    // A total of 0 means that none is known, and all rows are used. With 6 visible rows, a total
    // of 4 shows 4 and a total of 20 shows 6.
    const int shown = m_data.scrollLineCount > 0 ? std::min(m_data.scrollLineCount, visibleLines) : visibleLines;
    // A markedLine of 5 is row 1 of the list. Without a marked line the result is -4, and the
    // range check below then prevents an access before the first line.
    const int marked = m_data.markedLine - 1 - FIRST_LIST_LINE;
    const bool isMarked = marked >= 0 && marked < shown && m_data.lines[m_data.markedLine - 1].marked;
    // Painting is held back until all parts are set, so the user does not see a mixture of the old
    // and the new screen.
    panel.suspendPaint();
    panel.setNumOfLines(shown, LINE_TEXT, false);
    panel.updateScrollBar(m_data.scrollFirstLine - 1, m_data.scrollLineCount, visibleLines);
    showCaptions(panel);
    showSoftKeys(panel);
    panel.setLinesSelectable(m_data.layout == RemoteAppData::Layout::selectable);
    panel.setHighlightMode(isMarked);
    panel.selectLine(isMarked ? marked : 0, false);
    panel.resumePaint(true);
    CViewManager::getInstance()->setCurrentScrollPanel(TASK_REMOTEAPP, panel.getViewIndex(), 0);
}

// Sets no soft keys and no selection: the keys come with each record from RemoteAppForm::line(),
// and the form selects its line itself.
void RemoteAppScreen::showForm() {
    CScrollPanel& panel = m_panels.form;
    panel.suspendPaint();
    showCaptions(panel);
    panel.setNumOfLines(m_form.lineCount(), LINE_TEXT, false);
    panel.resumePaint(true);
    CViewManager::getInstance()->setCurrentScrollPanel(TASK_REMOTEAPP, panel.getViewIndex(), 0);
}

std::optional<StatusLineRecord> RemoteAppScreen::cbLineUpdate(int view, int, int line) {
    if (view == m_panels.form.getViewIndex())
        return line < m_form.lineCount() ? std::optional(m_form.line(line)) : std::nullopt;
    // Row 0 of the list is the line with index 3. Rows beyond the described lines yield no record.
    const size_t index = line + FIRST_LIST_LINE;
    if (index >= m_data.lines.size())
        return std::nullopt;
    constexpr int MARGINS = 10;
    const DisplayLayout& layout = listPanel().layout();
    return listLineOf(m_data.lines[index], layout.listLine[0].width() - MARGINS);
}

// --- Timers ---

void RemoteAppScreen::startClock() {
    // The clock runs only while some line has a timer. countSeconds() calls this after each tick,
    // so the chain ends by itself when the last timer disappears.
    if (!m_clockTimer.isRunning() && std::ranges::any_of(LockedRemoteAppData()->lines, &RemoteAppData::Line::hasTimer))
        m_clockTimer.start(1s, TASK_REMOTEAPP, CLOCK_TICK);
}

void RemoteAppScreen::countSeconds() {
    {
        // Counts in the background too, so the times are right when the screen returns. The block
        // releases the lock before startClock() and show() take it.
        const LockedRemoteAppData data;
        std::ranges::for_each(data->lines, countSecond);
    }
    startClock();
    if (m_isInFront)
        show();
}

// Only the title and the marked line alternate the halves of a text that is too long.
void RemoteAppScreen::alternateTexts() {
    {
        const LockedRemoteAppData data;
        // Exchanges the first flashing field of the line with altText, so a second tick restores
        // the original text. Returns whether there was such a field.
        const auto swapHalves = [&](RemoteAppData::Line& line) {
            for (RemoteAppData::Field& field : line.fields)
                if (field.flash)
                    return field.data.swap(data->altText), true;
            return false;
        };
        // There is a single altText, so the marked line gets its turn only if the title has no
        // flashing field. If neither has one, nothing is redrawn, and the timer rests until the
        // next show().
        if (!swapHalves(data->lines[TITLE]) &&
            (data->markedLine == 0 || !swapHalves(data->lines[data->markedLine - 1])))
            return;
    }
    if (m_isInFront)
        show();
}

// --- Keys ---

void RemoteAppScreen::handleKey(int key) {
    // A key that the form refuses continues below as if no form were open. After one that it uses,
    // show() draws the form again, or the list if the key has closed it.
    if (m_form.isOpen() && m_form.handleKey(key)) {
        show();
        return playKeyClick();
    }
    const auto* event = std::ranges::find(KEY_EVENTS, key, &KeyEvent::key);
    if (event != std::end(KEY_EVENTS)) {
        ccms_send_remote_key(event->value);
    } else if (key == KEY_Phone || key == KEY_Msg) {
        CallUpdateLock lock;
        SendDCPbtn(key == KEY_Phone ? NORMAL_DISPLAY_KEY : MESSAGE_KEY);
    } else if (keyClass(key) == KEY_CLASS_LINE) {
        // The smaller displays have keys on both sides of a row.
        const int row = ordinaryLayout().isLarge() ? keyIndex(key) : keyIndex(key) % listLines();
        CallUpdateLock lock;
        if (row < listLines())
            PressCAFB(row);
    } else if (!isDialKey(key)) {
        return;
    }
    playKeyClick();
}
