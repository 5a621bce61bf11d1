#include "application/uimgr/services/status/statusScreenView.h"

#include <algorithm>
#include <mutex>
#include <tuple>
#include <utility>

#include "application/uimgr/services/alertTones.h"
#include "core/keys/keyCodes.h"
#include "core/messages/taskNumbers.h"
#include "manager/graphics/panel/localPanel.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

enum PanelId { LIST = 0, STARTUP = 1 };
constexpr int VIEW = 0;
constexpr int STARTUP_LINES = 2;

CScrollPanel& listPanel() {
    return *CViewManager::getInstance()->getPanel(TASK_STATUSAPP, VIEW, LIST);
}

CLocalPanel& startupPanel() {
    return static_cast<CLocalPanel&>(
        *CViewManager::getInstance()->getOrCreatePanel(TASK_STATUSAPP, VIEW, STARTUP, PANEL_LOCAL));
}

// Returns nullptr for an empty caption, which makes the panel clear it.
const UNICODE_CHAR* textOrNull(const ScreenText& caption) {
    return caption.text.empty() ? nullptr : caption.text.c_str();
}

void setCaptions(CPanel& panel, const StatusScreenContent& content) {
    const ScreenText &title = content.title, &subTitle = content.subTitle, &prompt = content.prompt;
    if (title.textId != 0)
        panel.setTitleMLS(title.textId);
    else
        panel.setTitle(textOrNull(title));
    if (subTitle.textId != 0)
        panel.setSubTitleMLS(subTitle.textId);
    else
        panel.setSubTitle(textOrNull(subTitle));
    if (prompt.textId != 0)
        panel.setPromptMLS(prompt.textId);
    else
        panel.setPrompt(textOrNull(prompt));
}

// Returns the values that the editor only reads when it starts.
auto entryOf(const StatusScreenContent& content) {
    const bool typing = content.textEntry && hasSelection(content);
    const StatusLineRecord line = typing ? content.lines[content.selectedLine] : StatusLineRecord();
    return std::tuple(content.startupScreen, typing ? content.selectedLine : -1, line.lineMode, labelOf(line),
                      content.entryLength, content.entryIsPassword, content.softKeys.empty(), content.cancelKey);
}

bool hasTypedText(const StatusScreenContent& content) {
    return std::ranges::any_of(content.lines, [](const StatusLineRecord& line) { return !typedTextOf(line).empty(); });
}

bool isForKeyHandler(int softKeyAction) {
    constexpr int HANDLED_BY_PANEL[] = {SOFTKEY_NONE,      SOFTKEY_MORE,  SOFTKEY_SYMBOL,
                                        SOFTKEY_EDIT_TYPE, SOFTKEY_SLEEP, SOFTKEY_BACKLIGHT};
    return std::ranges::find(HANDLED_BY_PANEL, softKeyAction) == std::end(HANDLED_BY_PANEL);
}

}  // namespace

StatusScreenView::~StatusScreenView() {
    listPanel().setScrollInterface(nullptr);
}

// --- Showing ---

void StatusScreenView::show(const StatusScreenContent& content, bool redraw) {
    if (!redraw && content == m_content)
        return;
    StatusScreenContent previous;
    {
        std::lock_guard lock(m_mutex);
        previous = std::exchange(m_content, content);
    }
    m_softKeys = softKeysOf(content);
    m_panel = content.startupScreen ? static_cast<CPanel*>(&startupPanel()) : &listPanel();
    fillPanel(redraw || entryOf(previous) != entryOf(content) ? nullptr : &previous);

    CViewManager& views = *CViewManager::getInstance();
    views.setCurrentScrollPanel(TASK_STATUSAPP, VIEW, m_panel->getPanelId());
    if (redraw)
        views.showScreen(TASK_STATUSAPP);
    showEntry();
}

// The lock prevents the display from painting a long text over the lines of the previous screen.
void StatusScreenView::fillPanel(const StatusScreenContent* previous) {
    DisplayLock lock;
    m_panel->suspendPaint();
    if (!previous)
        m_panel->clear();
    m_panel->setEditIndicator(m_content.textModeIndicator);
    m_panel->setSoftKeyFlag(m_content.cancelKey);
    m_panel->setSoftKeys(m_softKeys.data(), static_cast<int>(m_softKeys.size()));
    if (m_content.startupScreen)
        fillStartup(startupPanel());
    else
        fillList(listPanel());
    m_panel->resumePaint(false);
    if (m_content.longTextShown && !m_content.startupScreen)
        showLongText(listPanel(), previous);
}

void StatusScreenView::leave() {
    if (m_panel && m_panel->isEditMode() > CPanel::EDIT_OFF)
        m_panel->setEditMode(CPanel::EDIT_OFF);
    std::lock_guard lock(m_mutex);
    m_content = {};
}

void StatusScreenView::fillList(CScrollPanel& panel) {
    panel.setScrollInterface(this);
    setCaptions(panel, m_content);
    panel.setTitleIcon(m_content.titleIcon, 0, 0);

    panel.setNumOfLines(static_cast<int>(m_content.lines.size()), LINE_TEXT, false);
    panel.invalidateScreen();
    panel.setHighlightMode(hasSelection(m_content));
    if (hasSelection(m_content))
        panel.selectLine(m_content.selectedLine, false);
}

// Keeps the scroll position if the text has not changed.
void StatusScreenView::showLongText(CScrollPanel& panel, const StatusScreenContent* previous) {
    if (previous && previous->longTextShown && previous->longText == m_content.longText)
        panel.setMessageMode(true);
    else
        panel.setMessageText(m_content.longText.inCurrentLanguage().c_str());
    panel.repaint();  // together with the title and the soft keys
}

void StatusScreenView::fillStartup(CLocalPanel& panel) {
    for (int i = 0; i < STARTUP_LINES; ++i) {
        const ScreenText label = i < static_cast<int>(m_content.lines.size()) ? labelOf(m_content.lines[i]) : u"";
        if (label.textId != 0)
            panel.setLineLabelIndexed(i, label.textId, false);
        else
            panel.setLineLabel(i, label.text.c_str(), false);
    }
    panel.getSoftkeyPanel()->setVisible(!m_softKeys.empty());
}

// --- Text entry ---

bool StatusScreenView::isEditing() const {
    return m_panel && m_content.textEntry && m_panel->isEditMode() > CPanel::EDIT_OFF;
}

std::u16string StatusScreenView::typedText() const {
    return m_panel ? m_panel->getEditText() : std::u16string();
}

bool StatusScreenView::isTextOffered() const {
    return m_panel && m_panel->isEditTextOffered();
}

// A list edits its selected line automatically if the line has an entry field.
void StatusScreenView::showEntry() {
    const bool wanted = m_content.textEntry && hasSelection(m_content);
    if (!wanted && m_panel->isEditMode() > CPanel::EDIT_OFF)
        m_panel->setEditMode(CPanel::EDIT_OFF);
    if (wanted && m_content.startupScreen && !isEditing())
        editStartupLine(startupPanel());
    if (isEditing()) {
        const std::u16string given = typedTextOf(m_content.lines[m_content.selectedLine]);
        if (m_panel->getEditText() != given)
            m_panel->setEditText(given.c_str(), false);
        if (m_content.offeredTexts[m_content.selectedLine])
            m_panel->offerEditText();
    }
    if (isEditing() && m_content.softKeys.empty()) {
        // The same soft keys as in softKeysOf(). Without "Cancel", the key for the backlight takes its place.
        m_panel->getSoftkeyPanel()->setEditSoftKeySet(CSoftkeyPanel::EDIT_SET_ENTER);
        m_panel->getSoftkeyPanel()->setSoftKeyMode(true, m_panel->isEditMode(), true);
    }
    showConfirmKey();
}

// Start-up screens have no soft keys for the letter case and for symbols, which a password may need. EDIT_ASCII offers
// them all by multi-tap.
void StatusScreenView::editStartupLine(CLocalPanel& panel) {
    const ScreenText label = labelOf(m_content.lines[m_content.selectedLine]);
    panel.setEditMode(CPanel::EDIT_ASCII, m_content.selectedLine, 0, CSoftkeyPanel::EDIT_SET_APPLICATION);
    if (label.textId != 0)
        panel.setEditLabel(label.textId, false);
    else
        panel.setEditLineText(label.text.c_str(), false);
    panel.setEditCursorPos(m_content.entryIsPassword);
    panel.setEditLineAttribute(m_content.entryLength);
}

void StatusScreenView::showConfirmKey() {
    m_panel->setSoftKeyState(m_content.confirmKey || hasTypedText(m_content), false, -1);
}

void StatusScreenView::storeTypedText() {
    if (!isEditing())
        return;
    std::lock_guard lock(m_mutex);
    setTypedText(m_content.lines[m_content.selectedLine], typedText());
    m_content.offeredTexts.set(m_content.selectedLine, isTextOffered());
}

// --- Keys ---

std::optional<int> StatusScreenView::handleKey(int key) {
    const bool pickingSymbol = m_panel->isSymbolOverlayShown();
    std::optional<int> result;
    switch (keyClass(key)) {
        case KEY_CLASS_DIAL_PAD:
            if (!isEditing())
                return key;
            if (m_panel->handleEditKey(key) == CPanel::EDIT_NO_ROOM)
                playErrorTone();  // since the user cannot see that the field is full
            result = m_content.sendDialKeys ? std::optional(key) : std::nullopt;
            break;
        case KEY_CLASS_LINE:
            if (pickingSymbol)
                m_panel->handleEditKey(key);
            result = key;
            break;
        case KEY_CLASS_NAVIGATION:
            if (!isEditing() || (m_panel->handleEditKey(key) == CPanel::EDIT_NOT_HANDLED && !pickingSymbol))
                scroll(key);
            result = keyIndex(key);
            break;
        case KEY_CLASS_SOFT:
            result = handleSoftKey(keyIndex(key));
            break;
        default:
            return keyClass(key) >= KEY_CLASS_TOUCH ? 0 : keyIndex(key);
    }
    storeTypedText();
    if (isEditing())
        showConfirmKey();
    return pickingSymbol ? std::nullopt : result;
}

std::optional<int> StatusScreenView::handleSoftKey(int position) {
    int index = -1;
    D_SOFTKEY pressed;
    const int action = m_panel->handleKey(position, &index, &pressed);
    if (m_content.startupScreen && action == SOFTKEY_NONE && pressed.nType == SOFTKEY_NONE)
        return position;  // unlabelled keys can have a function there: on a dark display, every key wakes the phone
    if (!isForKeyHandler(action))
        return std::nullopt;
    if (index >= 0)
        return index;
    const auto key = std::ranges::find(m_softKeys, pressed.nType, &D_SOFTKEY::nType);
    return key == m_softKeys.end() ? position : static_cast<int>(key - m_softKeys.begin());
}

// Scrolls lines that do not fit on the display. If a line is selected, the key handler moves the selection instead.
void StatusScreenView::scroll(int key) {
    if (m_content.startupScreen || hasSelection(m_content))
        return;
    CScrollPanel& panel = listPanel();
    switch (key) {
        case KEY_NavUp:
            return panel.scroll(CScrollPanel::SCROLL_UP, 1, true);
        case KEY_NavDown:
            return panel.scroll(CScrollPanel::SCROLL_DOWN, 1, true);
        case KEY_NavUpPage:
            return panel.pageUp(true);
        case KEY_NavDownPage:
            return panel.pageDown(true);
    }
}

std::optional<StatusLineRecord> StatusScreenView::cbLineUpdate(int, int, int line) {
    std::lock_guard lock(m_mutex);
    if (line < 0 || line >= static_cast<int>(m_content.lines.size()))
        return std::nullopt;
    return m_content.lines[line];
}
