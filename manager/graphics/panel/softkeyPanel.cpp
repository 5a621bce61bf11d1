/*
 * Keeps the application's soft keys and the panel's own edit keys side by side and shows one of
 * the two lists, a page at a time. m_nFirstKey selects the page, and fillPositions() copies the
 * kinds on it to m_anVisibleKind, from which both drawing and key presses work. A change of list
 * or page therefore shows only after fillPositions(), which setSoftKeyMode() and "More" call.
 * Flags such as m_bConfirmEnabled are instead read at each label lookup and press, so a repaint is
 * enough to show their change. While the widget runs, repaint() also tells SoftKeyGuard what each
 * position shows.
 */
#include "manager/graphics/panel/softkeyPanel.h"

#include <QImage>
#include <algorithm>

#include "core/product/modelType.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/panel/backgroundPictures.h"
#include "manager/graphics/panel/editType.h"
#include "manager/graphics/panel/softKeyGuard.h"
#include "manager/graphics/surface/pictureDecoder.h"
#include "manager/graphics/surface/textFit.h"
#include "manager/resources/texts/textIds.h"

namespace {

constexpr int WRAPPING_KEY_MODE = 9;  // in this mode a single last key does not get a page of its own

bool backlightKeyIsOffered() {
    const std::string model = setting<eDATA_MODEL>();
    return setting<eDATA_BAKLIGHTOFF>() != 0 || eModelType == MODELTYPE5308 || eModelType == MODELTYPE5311 ||
           model.starts_with("5320") || model.starts_with("5330") || model == "5350";
}

// The length check excludes longer names: "5310" qualifies, "53110" does not.
bool hasTwoEditKeys() {
    const std::string model = setting<eDATA_MODEL4>();
    return model.size() == 4 && model.ends_with("10");
}

}  // namespace

// Owns all that drawing needs, so that the application's buffers are not used later. `twoColour`
// points into `rows`: moving a key keeps that buffer and the pointer valid, but a copy would still
// point into the original.
struct CSoftkeyPanel::Key {
    D_SOFTKEY record;
    Colours colours;
    QImage picture;
    std::vector<unsigned char> rows;
    TwoColourPicture twoColour;  // its pixels are in `rows`
};

CSoftkeyPanel::CSoftkeyPanel(const DisplayLayout& layout)
    : CWidget(layout.softKeyBar, true, layout), m_keys(std::make_unique<std::array<Key, KEYS>>()) {
    m_name = "CSoftkeyPanel";
    m_anVisibleKind.fill(SOFTKEY_NONE);
}

// Defaulted here, where Key is complete: destroying m_keys needs its full definition, which the
// header does not have.
CSoftkeyPanel::~CSoftkeyPanel() = default;

int CSoftkeyPanel::getBackgroundImage(std::string& name, CRect& crop) {
    if (parentItem())
        parentItem()->getBackgroundImage(name, crop);
    if (name.empty()) {
        name = PLAIN_BACKGROUND_PICTURE;
        crop = m_layout.panel;
    }
    // Up to here `crop` describes the picture for the whole panel. Only its left and top are used,
    // as an offset for the bar's own rectangle, so that the bar continues the panel's background.
    crop = rect().movedBy(crop.left, crop.top);
    return 1;
}

// --- Keys ---

// Do not call under the display lock, since decoding a picture takes time.
CSoftkeyPanel::Key CSoftkeyPanel::makeKey(const D_SOFTKEY& record) {
    Key key{.record = withoutPictures(record)};
    // A highlight overrides the colours in the record. Those count only if the background is in
    // range and differs from the text colour, as the label would otherwise be invisible; failing
    // that, the key keeps the default white on black.
    if (record.bHighlighted)
        key.colours = {COLOUR_BLACK, COLOUR_HIGHLIGHT};
    else if (record.nBackColor <= COLOUR_NONE && record.nBackColor != record.nTextColor)
        key.colours = {record.nTextColor, record.nBackColor};
    if (record.picture)
        key.picture = decodePicture(record.picture, record.pictureBytes);
    const TwoColourPicture* given = record.twoColourPicture;
    if (given && given->rows && given->width > 0 && given->height > 0) {
        // The size is computed as size_t, so the product cannot overflow an int. The copied
        // structure still refers to the caller's rows and must be redirected to `rows` once that
        // has its buffer.
        key.rows.assign(given->rows, given->rows + size_t(given->rowBytes()) * given->height);
        key.twoColour = *given;
        key.twoColour.rows = key.rows.data();
    }
    // labelAt() reads the label up to its terminating zero, so a label that fills the whole field
    // needs one here.
    key.record.label[D_SOFTKEY::LABEL_LENGTH] = 0;
    return key;
}

// Decodes all keys before taking the lock, then exchanges the whole array, so drawing never meets
// a half-filled one. The count is limited to 0 to 16, and null records count as no keys: the bar
// is then emptied.
int CSoftkeyPanel::setSoftKeys(const D_SOFTKEY* records, int count) {
    count = records ? std::clamp(count, 0, KEYS) : 0;
    auto keys = std::make_unique<std::array<Key, KEYS>>();
    for (int i = 0; i < count; ++i)
        (*keys)[i] = makeKey(records[i]);

    DisplayLock lock;
    if (m_bEditKeysShown)
        return -1;
    m_keys = std::move(keys);
    m_nAppKeyCount = count;
    // Refreshes the visible kinds and corrects m_nFirstKey if the new list is too short for it.
    // The lock is taken again inside, so DisplayLock must allow nesting within a thread.
    setSoftKeyMode(false, m_nEditType, false);
    return 1;
}

int CSoftkeyPanel::setSoftKey(int index, const D_SOFTKEY& record) {
    Key changed = makeKey(record);
    DisplayLock lock;
    if (m_bEditKeysShown)
        return -1;
    if (index < 0 || index >= m_nAppKeyCount)
        return 0;
    Key& key = (*m_keys)[index];
    // m_anVisibleKind holds a copy of the type. Keeping the old type means that fillPositions() is
    // not needed after this change.
    changed.record.nType = key.record.nType;
    key = std::move(changed);
    return 1;
}

// Blanks all positions at once, even those with edit keys, but leaves m_editKeys and the mode
// alone: the next setSoftKeyMode(true, ...) brings the edit keys back. Resetting m_nFirstKey makes
// the next setSoftKeys() start at the first page.
int CSoftkeyPanel::deleteSoftKeys() {
    DisplayLock lock;
    m_keys->fill({});
    m_nAppKeyCount = 0;
    m_nFirstKey = 0;
    m_anVisibleKind.fill(SOFTKEY_NONE);
    return 1;
}

int CSoftkeyPanel::updateSoftKeys(Records& records, int& count) const {
    if (count <= 0)
        return -1;
    DisplayLock lock;
    // Raises the count to the number of keys and limits it to the array: with 6 keys, 2 becomes 6,
    // and 20 becomes 16. This needs keyCount() to be at most KEYS, so no edit set may be longer
    // than that.
    count = std::clamp(count, keyCount(), KEYS);
    for (int position = 0; position < count; ++position) {
        D_SOFTKEY& shown = records[position];
        shown.nType = position < m_layout.softKeyCount ? m_anVisibleKind[position] : SOFTKEY_NONE;
        const Key* key = applicationKeyAt(position);
        shown.bHighlighted = key && key->record.bHighlighted;
        if (key && shown.nType == SOFTKEY_TEXT_ID)
            shown.labelId = key->record.labelId;
    }
    return 1;
}

int CSoftkeyPanel::setSoftKeyState(bool confirm, bool highlight, int index) {
    DisplayLock lock;
    m_bConfirmEnabled = confirm;
    if (index >= 0 && index < KEYS)
        (*m_keys)[index].colours = confirm && highlight ? Colours{COLOUR_BLACK, COLOUR_HIGHLIGHT} : Colours{};
    repaint();
    return 1;
}

// --- Edit keys ---

std::vector<int> CSoftkeyPanel::editKeySet(int set) const {
    const int light = backlightKeyIsOffered() ? SOFTKEY_BACKLIGHT : SOFTKEY_NONE;
    // Builds the sets with "Enter". On models with two edit keys, `further` is dropped, so the
    // callers need not treat these models separately.
    const auto withEnter = [](std::initializer_list<int> further) -> std::vector<int> {
        if (hasTwoEditKeys())
            return {SOFTKEY_BACKSPACE, SOFTKEY_ENTER};
        std::vector<int> keys = {SOFTKEY_BACKSPACE, SOFTKEY_CLEAR, SOFTKEY_ENTER};
        keys.insert(keys.end(), further);
        return keys;
    };
    switch (set) {
        case EDIT_SET_SAVE:
            // The order decides the page. With four positions, these six keys give "Bksp", "Save",
            // "Cancel" and "More", then "Clear", symbol, edit type and "More". Sets of four keys
            // fit without "More".
            return {SOFTKEY_BACKSPACE, SOFTKEY_SAVE, SOFTKEY_CANCEL, SOFTKEY_CLEAR, SOFTKEY_SYMBOL, SOFTKEY_EDIT_TYPE};
        case EDIT_SET_DONE:
            return {SOFTKEY_BACKSPACE, SOFTKEY_DONE, SOFTKEY_CANCEL, SOFTKEY_CLEAR, SOFTKEY_SYMBOL, SOFTKEY_EDIT_TYPE};
        case EDIT_SET_SYMBOLS:
            // The two gaps put "Back" at the fourth position. coloursOf() relies on "Insert" being
            // at position 0.
            return {SOFTKEY_INSERT, SOFTKEY_NONE, SOFTKEY_NONE, SOFTKEY_BACK};
        case EDIT_SET_ENTER:
            // The flag is read when the set is chosen. Call setCancelEnabled() before
            // setEditSoftKeySet(), since it does not rebuild m_editKeys, and choosing the current
            // set again does not either.
            if (m_bCancelEnabled)
                return withEnter({SOFTKEY_CANCEL});
            return withEnter({displayState.credentialsScreenShown ? SOFTKEY_NONE : light});
        case EDIT_SET_SLEEP_AND_LIGHT:
            return withEnter({SOFTKEY_SLEEP, light, SOFTKEY_NONE});
        case EDIT_SET_SLEEP:
            return withEnter({SOFTKEY_SLEEP});
        case EDIT_SET_CANCEL:
            return withEnter({SOFTKEY_CANCEL});
        default:
            // EDIT_SET_NONE and EDIT_SET_APPLICATION have no keys of their own, so the list of the
            // set before them stays.
            return m_editKeys;
    }
}

// Remembers just one earlier set, so EDIT_SET_PREVIOUS switches between two: after "Save" and then
// symbols, it returns to "Save", and a second call goes to symbols again. Choosing the current set
// changes nothing, not even the remembered one.
int CSoftkeyPanel::setEditSoftKeySet(int set) {
    DisplayLock lock;
    if (set == EDIT_SET_PREVIOUS)
        set = m_nPrevEditSet;
    if (set == m_nEditSet)
        return 1;
    m_nPrevEditSet = m_nEditSet;
    m_nEditSet = set;
    m_editKeys = editKeySet(set);
    if (set == EDIT_SET_NONE)
        m_bConfirmEnabled = m_bTextPresent = m_bDeleteEnabled = false;
    return 1;
}

int CSoftkeyPanel::setSoftKeyMode(bool editKeys, int editType, bool repaintNow) {
    DisplayLock lock;
    m_nEditType = editType;
    m_bEditKeysShown = editKeys && m_nEditSet != EDIT_SET_APPLICATION;
    // m_nEditSet and the mode must be settled before this, since keyCount() depends on them. A
    // later page survives if it still exists: with four positions and m_nFirstKey at 3, six keys
    // keep it at 3, but four keys reset it to 0, because without "More" the user could not get
    // back.
    if (!hasPages() || m_nFirstKey >= keyCount())
        m_nFirstKey = 0;
    fillPositions();
    if (repaintNow)
        repaint();
    return 1;
}

int CSoftkeyPanel::setCancelEnabled(bool enabled) {
    DisplayLock lock;
    m_bCancelEnabled = enabled;
    repaint();
    return 1;
}

int CSoftkeyPanel::setTextPresent(bool present) {
    DisplayLock lock;
    m_bTextPresent = present;
    repaint();
    return 1;
}

void CSoftkeyPanel::setDeleteEnabled(bool enabled) {
    DisplayLock lock;
    m_bDeleteEnabled = enabled;
}

// --- Positions ---

int CSoftkeyPanel::keyCount() const {
    return m_bEditKeysShown ? static_cast<int>(m_editKeys.size()) : m_nAppKeyCount;
}

int CSoftkeyPanel::kindOf(int index) const {
    if (index < 0 || index >= keyCount())
        return SOFTKEY_NONE;
    return m_bEditKeysShown ? m_editKeys[index] : (*m_keys)[index].record.nType;
}

bool CSoftkeyPanel::isMoreKey(int position) const {
    return hasPages() && position == m_layout.softKeyCount - 1;
}

// The pointer leads into m_keys and becomes invalid when setSoftKeys() replaces the array, so use
// it only under the display lock. `position` must not be negative, as that is not checked.
const CSoftkeyPanel::Key* CSoftkeyPanel::applicationKeyAt(int position) const {
    const int index = m_nFirstKey + position;
    if (m_bEditKeysShown || position >= m_layout.softKeyCount || isMoreKey(position) || index >= m_nAppKeyCount)
        return nullptr;
    return &(*m_keys)[index];
}

// Must follow every change of the page, the mode or the list of keys. Positions after the last key
// get SOFTKEY_NONE from kindOf().
void CSoftkeyPanel::fillPositions() {
    for (int position = 0; position < m_layout.softKeyCount; ++position)
        m_anVisibleKind[position] = isMoreKey(position) ? SOFTKEY_MORE : kindOf(m_nFirstKey + position);
}

void CSoftkeyPanel::showNextKeys() {
    // "More" takes one position, so a page advances by one less. Seven keys at four positions
    // start at 0, 3 and 6. At 6 the last key is alone: in the wrapping mode the bar returns to 0
    // at once, otherwise it shows that key, and the next press leads to 9, past the end, and so to
    // 0.
    m_nFirstKey += m_layout.softKeyCount - 1;
    const bool lastAlone = m_nFirstKey == keyCount() - 1 && displayState.keyMode == WRAPPING_KEY_MODE;
    if (m_nFirstKey >= keyCount() || lastAlone)
        m_nFirstKey = 0;
    fillPositions();
    repaint();
}

int CSoftkeyPanel::getSoftKeyAt(int position, int* index, D_SOFTKEY* record) {
    DisplayLock lock;
    if (index)
        *index = -1;
    if (position < 0 || position >= m_layout.softKeyCount)
        return SOFTKEY_NONE;
    if (isMoreKey(position)) {
        showNextKeys();
        return SOFTKEY_MORE;
    }
    // The record is passed on even if the key is disabled and the result is SOFTKEY_NONE. It stays
    // untouched at a position without a key, unless edit keys are shown.
    const Key* key = applicationKeyAt(position);
    if (record && key)
        *record = key->record;
    else if (record && m_bEditKeysShown)
        *record = {.nType = m_anVisibleKind[position]};
    const int action = handlePress(m_anVisibleKind[position]);
    // Counts from the first key of the list, not of the page: with m_nFirstKey at 3, position 1
    // gives 4.
    if (index && (action == SOFTKEY_SAVE || action == SOFTKEY_OWN_TEXT || action == SOFTKEY_TEXT))
        *index = m_nFirstKey + position;
    return action;
}

int CSoftkeyPanel::handlePress(int kind) {
    if (isConfirmKey(kind))
        return m_bConfirmEnabled ? SOFTKEY_SAVE : SOFTKEY_NONE;
    // Relies on the order of SoftKeyType: the application's texts and pictures lie between these
    // two values. They are all reported as SOFTKEY_TEXT, so the caller tells them apart by
    // `index`.
    if (kind >= SOFTKEY_TEXT_ID && kind <= SOFTKEY_PLAIN_TWO_COLOUR)
        return SOFTKEY_TEXT;
    switch (kind) {
        case SOFTKEY_CANCEL:
            return m_bCancelEnabled ? kind : SOFTKEY_NONE;
        case SOFTKEY_BACKSPACE:
        case SOFTKEY_CLEAR:
            return m_bTextPresent ? kind : SOFTKEY_NONE;
        case SOFTKEY_EDIT_TYPE:
            m_nEditType = EditTypes::nextEditType(m_nEditType);
            repaint();
            return kind;
        case SOFTKEY_OWN_TEXT_ID:
            return SOFTKEY_OWN_TEXT;
        default:
            return kind;
    }
}

// --- Drawing ---

void CSoftkeyPanel::repaint() {
    DisplayLock lock;
    CWidget::repaint();
    if (!m_running)
        return;
    // Covers every position, including empty ones, and stays under the lock so that the meanings
    // belong to one state of the keys.
    for (int position = 0; position < m_layout.softKeyCount; ++position)
        SoftKeyGuard::instance().recordLabel(position, meaningAt(position));
}

// Returns what distinguishes this key for the user: its label, or otherwise its picture. Empty if there is no key.
std::u16string CSoftkeyPanel::meaningAt(int position) const {
    const std::u16string_view label = labelAt(position);
    if (!label.empty() || isEmpty(position))
        return std::u16string(label);
    const Key* key = applicationKeyAt(position);
    const int picture = key ? key->record.labelId : 0;
    // Two characters, the kind and the picture's id, so the result is never empty, even if the id
    // is 0. Without the id, two icons of the same kind would look like the same key.
    return {static_cast<char16_t>(m_anVisibleKind[position]), static_cast<char16_t>(picture)};
}

void CSoftkeyPanel::draw() {
    drawBackgroundImage(true);
    for (int position = 0; position < m_layout.softKeyCount; ++position)
        drawSoftKey(position);
    recordGaps();
}

// Records a "-" for each key without a label that precedes a label, so that a reader of the texts can count the keys.
void CSoftkeyPanel::recordGaps() {
    // Drops the positions after the last label. If only position 1 has a label, `labels` becomes 2
    // and a single "-" is recorded, for position 0.
    int labels = m_layout.softKeyCount;
    while (labels > 0 && labelAt(labels - 1).empty())
        --labels;
    for (int position = 0; position < labels; ++position)
        if (const CRect& box = m_layout.softKey[position]; labelAt(position).empty())
            m_surface->recordText(box.left, baseline(box), u"-");
}

// Returns the label of a key. Empty if the key shows a picture, or there is none.
std::u16string_view CSoftkeyPanel::labelAt(int position) const {
    const int kind = m_anVisibleKind[position];
    // A disabled built-in key gives 0 here and ends with an empty label, which isEmpty() then
    // treats as no key. For texts in the record, the returned view refers to m_keys and must not
    // outlive the key.
    if (const int textId = builtInLabel(kind))
        return languageTextOrEmpty(textId);
    const Key* key = applicationKeyAt(position);
    if (!key)
        return {};
    if (kind == SOFTKEY_TEXT_ID || kind == SOFTKEY_OWN_TEXT_ID)
        return languageTextOrEmpty(key->record.labelId);
    if (kind == SOFTKEY_TEXT || kind == SOFTKEY_OWN_TEXT || kind == SOFTKEY_FONT_TEXT)
        return key->record.label;
    return {};
}

bool CSoftkeyPanel::isEmpty(int position) const {
    const int kind = m_anVisibleKind[position];
    if (kind == SOFTKEY_BACKLIGHT)
        return displayState.backlightOff;
    // Relies on the order of SoftKeyType: kinds from SOFTKEY_ICON on show a picture and are not
    // empty for lack of a label.
    return kind < SOFTKEY_ICON && labelAt(position).empty();
}

// Draws nothing at an empty position, so that it does not look like a button.
void CSoftkeyPanel::drawSoftKey(int position) {
    if (isEmpty(position))
        return;
    const CRect& box = m_layout.softKey[position];
    const int kind = m_anVisibleKind[position];
    const Colours colours = coloursOf(position);
    if (kind != SOFTKEY_PLAIN_ICON && kind != SOFTKEY_PLAIN_PICTURE && kind != SOFTKEY_PLAIN_TWO_COLOUR)
        drawKeyBackground(box, colours.background);
    drawContent(position, box, colours.text);
}

CSoftkeyPanel::Colours CSoftkeyPanel::coloursOf(int position) const {
    constexpr Colours HIGHLIGHTED = {COLOUR_BLACK, COLOUR_HIGHLIGHT};
    const int kind = m_anVisibleKind[position];
    if (m_bEditKeysShown) {
        // Among edit keys, only "Insert" in the symbol picker and an enabled "Done" are
        // highlighted.
        const bool offered = (m_nEditSet == EDIT_SET_SYMBOLS && position == 0) ||
                             (m_nEditSet == EDIT_SET_DONE && kind == SOFTKEY_DONE && m_bConfirmEnabled);
        return offered ? HIGHLIGHTED : Colours{};
    }
    const Key* key = applicationKeyAt(position);
    if (!key || kind == SOFTKEY_NONE)
        return {};
    Colours colours = key->colours;
    if (colours.text == COLOUR_BLACK && colours.background != COLOUR_HIGHLIGHT)
        colours.text = COLOUR_WHITE;  // all other backgrounds are dark
    return colours;
}

void CSoftkeyPanel::drawKeyBackground(const CRect& box, int colour) {
    if (m_layout.kind == DisplayLayout::small) {
        const bool highlighted = colour == COLOUR_HIGHLIGHT;
        // A black key in a box 40 pixels wide is filled for 39, a highlighted one for all 40.
        const int gap = highlighted ? 0 : 1;  // a black key has no frame, and needs a gap before the next one
        m_surface->FillRect(box.left, box.top, box.width() - gap, box.height(), COLOUR_BLACK,
                            highlighted ? COLOUR_WHITE : COLOUR_BLACK);
        return;
    }
    const char* state = colour == COLOUR_HIGHLIGHT  ? "_6l_sm_up_normal_selected.jpg"
                        : colour == COLOUR_DARK_RED ? "_6l_sm_emergency.jpg"
                                                    : "_6l_sm_up_normal.jpg";
    m_surface->DrawImageAt(box, std::string("res://5311/common/softkey/softkey") + state, true);
}

void CSoftkeyPanel::drawContent(int position, const CRect& box, int colour) {
    const Key* key = applicationKeyAt(position);
    const std::u16string_view label = labelAt(position);
    // Must precede drawLabel(), which works with this size and resets it at the end, so that it
    // does not affect the next key.
    if (key && key->record.nType == SOFTKEY_FONT_TEXT)
        m_surface->SetFontSize(key->record.nFontValue);
    if (!label.empty())
        drawLabel(label, box, colour);
    else if (m_anVisibleKind[position] == SOFTKEY_BACKLIGHT)
        drawFieldIcon(ICON_BACKLIGHT_OFF, ALIGN_CENTRE, box, true);
    else if (key)
        drawPicture(*key, box);
}

void CSoftkeyPanel::drawPicture(const Key& key, const CRect& box) {
    switch (key.record.nType) {
        case SOFTKEY_ICON:
        case SOFTKEY_PLAIN_ICON:
            // For icon kinds, labelId holds the id of an icon instead of a text.
            drawFieldIcon(key.record.labelId, ALIGN_CENTRE, box, key.record.nType == SOFTKEY_ICON);
            return;
        case SOFTKEY_PICTURE:
        case SOFTKEY_PLAIN_PICTURE:
            drawDdbImage(key.picture, ALIGN_CENTRE, box);
            return;
        case SOFTKEY_TWO_COLOUR:
        case SOFTKEY_PLAIN_TWO_COLOUR:
            drawWbmp(key.twoColour, ALIGN_CENTRE, box);
            return;
    }
}

void CSoftkeyPanel::drawLabel(std::u16string_view label, const CRect& box, int colour) {
    constexpr int EDGE = 1;
    const CRect room = {box.left + EDGE, box.top, box.right - EDGE, box.bottom};
    // The font is fitted first, and the text is shortened only afterwards, for a label that is
    // still too wide.
    m_surface->FitFont(room, label);
    const std::u16string shown = shortened(std::u16string(label), room.width());
    drawTextRun({.text = shown, .alignment = ALIGN_CENTRE, .box = room, .colour = colour});
    m_surface->ResetFontSize();
}

int CSoftkeyPanel::getEditTypeLabel() const {
    switch (m_nEditType) {
        case EditTypes::EDIT_UPPER:
            return SK_UPPER_CASE;
        case EditTypes::EDIT_CAPITALISED:
            return SK_TITLE_CASE;
        case EditTypes::EDIT_DIGITS:
            return SK_DIGITS;
        default:
            return SK_LOWER_CASE;
    }
}

// Returns the text id of the built-in label, or 0 if the application sets the label or the key is currently disabled.
int CSoftkeyPanel::builtInLabel(int kind) const {
    const auto whileSet = [](bool condition, int textId) { return condition ? textId : 0; };
    switch (kind) {
        case SOFTKEY_SAVE:
            return whileSet(m_bConfirmEnabled, SK_SAVE);
        case SOFTKEY_ENTER:
            return whileSet(m_bConfirmEnabled, SK_ENTER);
        case SOFTKEY_ACCEPT:
            return whileSet(m_bConfirmEnabled, SK_ACCEPT);
        case SOFTKEY_SUBMIT:
            return whileSet(m_bConfirmEnabled, SK_SUBMIT);
        case SOFTKEY_DONE:
            return whileSet(m_bConfirmEnabled, SK_DONE);
        case SOFTKEY_INSERT:
            return SK_INSERT;
        case SOFTKEY_CANCEL:
            return whileSet(m_bCancelEnabled, SK_CANCEL);
        case SOFTKEY_BACK:
            return SK_BACK;
        case SOFTKEY_BACKSPACE:
            // With the cursor at the start of a text, "Clear" stays but "Bksp" disappears.
            return whileSet(m_bTextPresent && m_bDeleteEnabled, SK_BACKSPACE);
        case SOFTKEY_EDIT_TYPE:
            return getEditTypeLabel();
        case SOFTKEY_SYMBOL:
            return SK_SYMBOL;
        case SOFTKEY_CLEAR:
            return whileSet(m_bTextPresent, SK_CLEAR);
        case SOFTKEY_MORE:
            return SK_MORE;
        case SOFTKEY_SLEEP:
            return SK_SLEEP;
        case SOFTKEY_RECORD:
            return SK_RECORD;
        case SOFTKEY_STOP:
            return SK_STOP;
        default:
            return 0;
    }
}
