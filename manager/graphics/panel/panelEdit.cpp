// Text entry on a panel: the dial pad as a multi-tap keyboard, and the cursor.
#include <algorithm>

#include "core/keys/keyCodes.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/contactSearchMode.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/line/multiTapTable.h"
#include "manager/graphics/line/symbolLine.h"
#include "manager/graphics/panel/panel.h"
#include "manager/graphics/panel/sleepMode.h"
#include "manager/graphics/screen/viewManager.h"
#include "platform/board/board.h"

namespace {

constexpr int STAR_KEY = KEY_Star - KEY_NUM_0;
constexpr int Z_EDIT_LINE = 1;  // above the rows

bool startsWord(char16_t before) {
    return before == u' ' || before == u'\'' || before == u',' || before == u'-';
}

// Returns whether no contact begins with the typed text. Typing more would not find one either.
bool searchHasFailed() {
    return contactSearchMode.isOn && !contactSearchMode.hasMatch;
}

}  // namespace

// --- Start and end ---

int CPanel::setEditMode(int type, int lineIndex, int option, int softKeySet) {
    DisplayLock lock;
    m_nEditOption = option;
    if (type > EDIT_OFF) {
        m_nEditType = type;
        startEditing(lineIndex, softKeySet);
    } else {
        stopEditing(type < EDIT_OFF);
    }
    return EDIT_DONE;
}

int CPanel::isEditMode() const {
    DisplayLock lock;
    return m_nEditType;
}

void CPanel::startEditing(int lineIndex, int softKeySet) {
    if (!m_pEditLine) {
        m_pEditLine = makeWidget<CEditLine>(m_layout);
        m_pEditLine->setParentItem(this);
    }
    charCommit();
    m_pEditLine->setVisible(false);
    m_pEditLine->setLineType(lineIndex, m_nEditOption);
    m_pSoftkeyPanel->setEditSoftKeySet(m_symbolOverlayShown ? CSoftkeyPanel::EDIT_SET_SYMBOLS : softKeySet);
    m_pSoftkeyPanel->setSoftKeyMode(true, m_nEditType, true);
    showEditIndicator();
    showEditText(false);
    if (m_started)
        m_pEditLine->start();
    m_pEditLine->setVisible(true);
    m_pEditLine->setZValue(Z_EDIT_LINE);
}

void CPanel::stopEditing(bool storeText) {
    m_nEditType = EDIT_OFF;
    if (!m_pEditLine)
        return;
    if (m_symbolOverlayShown)
        closeSymbolOverlay();
    commitPending();
    m_pauseEdit = false;
    m_pEditLine->setPauseEdit(false);
    m_pEditLine->setVisible(false);
    m_pSoftkeyPanel->setEditSoftKeySet(CSoftkeyPanel::EDIT_SET_NONE);
    m_pSoftkeyPanel->setSoftKeyMode(false, EDIT_OFF, true);
    m_pTitleLine->setEditIndicator(EDIT_OFF, true);
    if (storeText) {
        m_editText.setCursor(0);
        m_editText.setOffered(false);
    } else {
        clearText();
    }
    m_pEditLine->setCursor(NO_CURSOR, 0, false);
    m_pEditLine->stop();
    hideCandidates();
}

int CPanel::pauseEditMode(bool pause) {
    DisplayLock lock;
    if (m_nEditType <= EDIT_OFF)
        return EDIT_REFUSED;
    charCommit();
    m_pauseEdit = pause;
    m_pEditLine->setPauseEdit(pause);
    m_pSoftkeyPanel->setSoftKeyMode(true, m_nEditType, false);
    repaint();
    return EDIT_DONE;
}

int CPanel::setEditLineType(int lineIndex, int option) {
    DisplayLock lock;
    if (m_pEditLine)
        m_pEditLine->setLineType(lineIndex, option);
    return EDIT_DONE;
}

int CPanel::setEditCursorPos(int isPassword) {
    DisplayLock lock;
    return m_pEditLine ? m_pEditLine->setPasswordMode(isPassword != 0) : -1;
}

int CPanel::setEditLineAttribute(int longestText) {
    DisplayLock lock;
    return m_pEditLine ? m_pEditLine->setEditLength(longestText) : -1;
}

int CPanel::setEditFlag(bool asciiSymbols) {
    DisplayLock lock;
    m_bSymbolOption = asciiSymbols;
    return EDIT_DONE;
}

int CPanel::setEditIndicator(bool show) {
    DisplayLock lock;
    m_bEditIndicator = show;
    m_pTitleLine->setEditIndicator(EDIT_OFF, true);
    showEditIndicator();
    return EDIT_DONE;
}

// While the symbol picker is open, its caption needs the space of the icon.
void CPanel::showEditIndicator() {
    if (m_bEditIndicator)
        m_pTitleLine->setEditIndicator(m_symbolOverlayShown ? EDIT_OFF : m_nEditType, true);
}

int CPanel::repaintEditLine() {
    DisplayLock lock;
    if (m_nEditType <= EDIT_OFF)
        return EDIT_NOT_HANDLED;
    m_pEditLine->repaint();
    return EDIT_DONE;
}

// --- Text ---

std::u16string CPanel::getEditText() const {
    DisplayLock lock;
    return m_editText.text();
}

const UNICODE_CHAR* CPanel::getEditBuffer() const {
    DisplayLock lock;
    return m_editText.text().c_str();
}

int CPanel::setEditText(const UNICODE_CHAR* text, bool replaceOnKey, bool repaintNow) {
    DisplayLock lock;
    if (!isEditing())
        return EDIT_REFUSED;
    const std::u16string_view given = text ? text : u"";
    const std::u16string changed(given.substr(0, textCapacity()));  // a copy, since `text` may be the panel's own
    clearText();
    m_editText = MultiTapText(changed);
    m_editText.setCursor(replaceOnKey ? 0 : m_editText.length());
    m_editText.setOffered(replaceOnKey);
    showEditText(repaintNow);
    return EDIT_DONE;
}

void CPanel::offerEditText() {
    DisplayLock lock;
    if (isEditing())
        m_editText.setOffered(!m_editText.text().empty());
}

bool CPanel::isEditTextOffered() const {
    DisplayLock lock;
    return m_editText.isOffered();
}

int CPanel::resetEditState() {
    DisplayLock lock;
    clearText();
    if (m_nEditType <= EDIT_OFF)
        return EDIT_DONE;
    showEditText(true);
    return EDIT_DONE;
}

int CPanel::deleteLastChar() {
    DisplayLock lock;
    if (!isEditing())
        return EDIT_REFUSED;
    charCommit();
    if (m_editText.cursor() < 1)
        return EDIT_NOTHING;
    m_editText.erase();
    showEditText(true);
    return EDIT_DONE;
}

int CPanel::replaceLastChar(UNICODE_CHAR unit) {
    DisplayLock lock;
    if (m_nEditType <= EDIT_OFF)
        return EDIT_REFUSED;
    UNICODE_CHAR* typed = m_editText.lastTyped();
    if (!typed || unit == 0)
        return EDIT_REFUSED;
    *typed = unit;
    m_pEditLine->setEditText(m_editText.text().c_str(), true);
    return EDIT_DONE;
}

void CPanel::clearText() {
    commitPending();
    hideCandidates();
    m_editText = {};
}

int CPanel::textCapacity() const {
    return std::clamp(m_pEditLine->getEditLength(), 0, EDIT_LENGTH);
}

bool CPanel::hasRoomFor(int count) const {
    const int kept = m_editText.isOffered() ? 0 : m_editText.length();  // typing replaces an offered text
    return kept + count <= textCapacity();
}

void CPanel::showEditText(bool repaintNow) {
    m_pEditLine->setEditText(m_editText.text().c_str(), repaintNow);
    showEditCursor();
    updateEditKeys();
}

void CPanel::updateEditKeys() {
    m_pSoftkeyPanel->setDeleteEnabled(m_editText.cursor() > 0 || m_editText.pendingKey());
    const bool isReplacedOnly = m_editText.isOffered() && m_editText.cursor() == 0;  // see setEditText
    m_pSoftkeyPanel->setTextPresent(!m_editText.text().empty() && !isReplacedOnly);
}

// --- Cursor ---

int CPanel::getCursor() const {
    DisplayLock lock;
    return m_editText.cursor();
}

void CPanel::showEditCursor() {
    if (!m_pauseEdit)
        m_pEditLine->setCursor(m_editText.pendingKey() ? BLOCK_CURSOR : LINE_CURSOR, m_editText.cursor(), !m_started);
}

void CPanel::moveCursor(int position) {
    m_editText.setCursor(position);
    showEditCursor();
    m_pEditLine->repaint();
    updateEditKeys();
}

void CPanel::commitPending() {
    if (m_editText.commit())
        cancelPendingCommit();  // only then, since all panels share one timeout, which may now be another panel's
}

void CPanel::charCommit() {
    DisplayLock lock;
    commitPending();
    hideCandidates();
    if (!isEditing())
        return;
    showEditCursor();
    m_pEditLine->repaint();
}

int CPanel::setCursorPos(int position) {
    DisplayLock lock;
    if (!isEditing())
        return EDIT_REFUSED;
    charCommit();
    moveCursor(std::clamp(position, 0, m_editText.length()));
    return m_editText.cursor();
}

bool CPanel::acceptsSpaces() const {
    const LineTemplate& line = lineTemplate(m_pEditLine->getLineType());
    const int field = m_pEditLine->getEditFieldIndex();
    const bool password = field >= 0 && field < LineTemplate::FIELDS && line.fields[field].kind == UI_FIELD_PASSWORD;
    return !password && !m_pEditLine->getPasswordMode() && m_nEditType != EDIT_DIGITS_ONLY;
}

int CPanel::cursorRight(bool appendSpace) {
    DisplayLock lock;
    if (!acceptsKeys())
        return EDIT_REFUSED;
    charCommit();
    m_editText.setOffered(false);  // the user continues the existing text
    if (m_editText.cursor() < m_editText.length()) {
        moveCursor(m_editText.cursor() + 1);
        return EDIT_DONE;
    }
    if (!appendSpace || !hasRoomFor(1) || !acceptsSpaces())
        return EDIT_NO_ROOM;
    m_editText.insert(u" ");
    showEditText(true);
    return EDIT_DONE;
}

int CPanel::cursorLeft() {
    DisplayLock lock;
    if (!acceptsKeys())
        return EDIT_REFUSED;
    charCommit();
    if (m_editText.cursor() < 1)
        return EDIT_NO_ROOM;
    const bool atEnd = m_editText.cursor() == m_editText.length();
    if (atEnd && m_editText.text().back() == u' ' && acceptsSpaces())
        return deleteLastChar();
    m_editText.setOffered(false);
    moveCursor(m_editText.cursor() - 1);
    return EDIT_DONE;
}

// --- Keys ---

bool CPanel::acceptsKeys() const {
    DisplayLock lock;
    return isEditing() && m_started;
}

int CPanel::handleEditKey(int key, bool repaintNow) {
    return editKey(key, repaintNow, Limit::ofLine);
}

int CPanel::handleEditKeyEx(int key, bool repaintNow) {
    return editKey(key, repaintNow, Limit::ofAddressGroup);
}

int CPanel::handleEditKeyChar(int key, UNICODE_CHAR* unit, bool repaintNow) {
    DisplayLock lock;
    const int result = handleEditKey(key, repaintNow);
    const UNICODE_CHAR* typed = m_editText.lastTyped();
    if (unit)
        *unit = typed ? *typed : u'\0';
    return result;
}

int CPanel::editKey(int key, bool repaintNow, Limit limit) {
    DisplayLock lock;
    if (!acceptsKeys())
        return EDIT_NOT_HANDLED;
    switch (key & KEY_CLASS_MASK) {
        case KEY_CLASS_DIAL_PAD:
            return tapKey(key - KEY_NUM_0, repaintNow, limit);
        case KEY_CLASS_LINE:
            if (!m_symbolOverlayShown || key > KEY_La8)
                return EDIT_NOT_HANDLED;
            return m_pSymbolOverlay->selectScreenRow((key - KEY_La1) % (m_layout.listLineCount / m_layout.listColumns));
        case KEY_CLASS_NAVIGATION:
            return navigationKey(key);
        default:
            if (repaintNow)
                m_pEditLine->repaint();
            return EDIT_DONE;
    }
}

int CPanel::tapRow() const {
    const std::u16string_view before = m_editText.beforeCursor();
    switch (m_nEditType) {
        case EDIT_LOWER:
        case EDIT_FIXED_LOWER:
            return MULTITAP_LOWER;
        case EDIT_CAPITALISED:
        case EDIT_FIXED_CAPITALISED:
            return before.empty() || startsWord(before.back()) ? MULTITAP_UPPER : MULTITAP_LOWER;
        case EDIT_DIGITS:
        case EDIT_DIGITS_ONLY:
        case EDIT_FIXED_DIGITS:
            return MULTITAP_DIGITS;
        default:
            return MULTITAP_UPPER;
    }
}

std::u16string_view CPanel::tapCharacters(int index) const {
    if (m_nEditType == EDIT_ASCII)
        return asciiTapCharacters(index);
    return multiTapCharacters(setting<eDATA_NVLANGINPUTMETHOD>(), index, tapRow());
}

// An address is typed in groups, with four characters between two separators.
bool CPanel::addressGroupIsFull() const {
    constexpr int GROUP = 4;
    const std::u16string_view typed = m_editText.beforeCursor();
    return typed.size() >= GROUP && typed.substr(typed.size() - GROUP).find_first_of(u":.") == typed.npos;
}

bool CPanel::changesPendingCharacter(int key) const {
    DisplayLock lock;
    return m_editText.pendingKey() == key - KEY_NUM_0;
}

int CPanel::tapKey(int index, bool repaintNow, Limit limit) {
    const bool sameKey = m_editText.pendingKey() == index;
    if (searchHasFailed() && !m_editText.text().empty() && !sameKey)
        return EDIT_REFUSED;
    if (m_symbolOverlayShown || (m_nEditType == EDIT_DIGITS_ONLY && index >= STAR_KEY))
        return EDIT_NOT_HANDLED;
    if (!sameKey) {
        if (!hasRoomFor(1))
            return EDIT_NO_ROOM;
        commitPending();
        if (limit == Limit::ofAddressGroup && addressGroupIsFull()) {
            showEditCursor();
            return EDIT_NOT_HANDLED;
        }
    }
    const std::u16string_view characters = tapCharacters(index);
    if (characters.empty())
        return EDIT_NOT_HANDLED;
    const int tap = m_editText.tap(index, characters);
    showEditText(repaintNow);
    if (characters.size() == 1)
        charCommit();
    else
        showCandidates(index, tap);
    return EDIT_DONE;
}

int CPanel::navigationKey(int key) {
    if (m_symbolOverlayShown)
        return symbolOverlayKey(key);
    if (key == KEY_NavLeft)
        return cursorLeft();
    if (key != KEY_NavRight)
        return EDIT_NOT_HANDLED;
    if (searchHasFailed() && m_editText.cursor() >= m_editText.length())
        return EDIT_REFUSED;
    return cursorRight(true);
}

int CPanel::handleKey(int position, int* index, D_SOFTKEY* record) {
    const int action = m_pSoftkeyPanel->getSoftKeyAt(position, index, record);
    if (!acceptsKeys())
        return action;
    switch (action) {
        case SOFTKEY_SLEEP:
            startSleepMode();
            break;
        case SOFTKEY_BACKLIGHT:
            if (displayState.lastKeyLitDisplay)
                break;
            displayState.backlightOff = true;
            GpioSetLcdBacklight(0);
            m_pSoftkeyPanel->repaint();
            break;
        case SOFTKEY_CLEAR:
        case SOFTKEY_CANCEL:
            resetEditState();
            break;
        case SOFTKEY_SYMBOL:
            setCursorWidget(this);
            break;
        case SOFTKEY_EDIT_TYPE:
            switchEditType();
            break;
        case SOFTKEY_BACKSPACE:
            deleteLastChar();
            break;
        case SOFTKEY_BACK:
            setCursorWidget(nullptr);
            break;
        case SOFTKEY_INSERT:
            if (insertSymbol() == EDIT_NO_ROOM)
                return EDIT_NO_ROOM;
            break;
    }
    return action;
}

// Makes the pending character final first, since the next tap selects from other characters.
void CPanel::switchEditType() {
    DisplayLock lock;
    charCommit();
    m_nEditType = nextEditType(m_nEditType);
    showEditIndicator();
}

// --- Candidates ---

void CPanel::showCandidates(int index, int mark) {
    constexpr int AT_ONCE = 11;                                          // one key of some fields has more
    if (m_nEditOption == CAppLine::LOCAL_ROW || contactSearchMode.isOn)  // there is no space for candidates
        return;
    const int first = mark / AT_ONCE * AT_ONCE;
    CSymbolLine* strip = CViewManager::getInstance()->createAuxWidget(true);
    strip->setParentItem(this);
    strip->setLineMode(LINE_CANDIDATES);
    strip->setCandidates(tapCharacters(index).substr(first, AT_ONCE), false);
    strip->setCandidateMark(mark - first, true);
    lineForPrompt()->setVisible(!strip->isVisible());
}

void CPanel::hideCandidates() {
    if (!contactSearchMode.isOn)  // a contact search uses the strip as the background of the typed text
        hideStrip();
}

// The strip is shared. If another panel is using it, it stays.
void CPanel::hideStrip() {
    const CSymbolLine* strip = CViewManager::getInstance()->getAuxWidget();
    if (!strip || strip->parentItem() != this)
        return;
    CViewManager::getInstance()->createAuxWidget(false);
    lineForPrompt()->setVisible(true);
}
