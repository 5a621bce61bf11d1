#include "application/uimgr/services/pages/entryScreen.h"

#include <utility>

#include "core/keys/keyCodes.h"
#include "core/text/utf8Text.h"
#include "core/text/widenedText.h"
#include "manager/graphics/screen/scrollPanel.h"

namespace {

constexpr int ENTRY_ROW = 1;  // below the current value

bool isAddress(const TypedValue& value) {
    return value.kind != TypedValue::number;
}

// The hint is a row, since a prompt would cover the title, which says what to enter.
MenuRow hintRow(int textId) {
    return lineRow(LINE_TEXT, {menuText(textId)});
}

}  // namespace

void EntryScreen::open() {
    selectRow(ENTRY_ROW);
    holdDialPad(true);
}

void EntryScreen::close() {
    panel().setEditMode(CPanel::EDIT_OFF);
    panel().discardEditedLine();
    holdDialPad(false);
}

// --- What it shows ---

MenuPage EntryScreen::buildLines() {
    MenuPage page{.title = m_entry.title, .subTitle = m_entry.subTitle};
    const auto* value = std::get_if<TypedValue>(&m_entry.input);
    if (value)
        showValue(page, *value);
    else
        showText(page);
    return page;
}

void EntryScreen::showValue(MenuPage& page, const TypedValue& value) {
    const bool hasAddress = isAddress(value);
    const auto rowOf = [&](int label, const std::u16string& text) {
        if (value.kind == TypedValue::ipv6Address || value.kind == TypedValue::serverAddress)
            return lineRow(LINE_IPV6_SETTING, {menuText(label) + u':', text});
        return readsFromRight() ? lineRow(LINE_NUMBER_SETTING_RIGHT_TO_LEFT, {text, menuText(label) + u':'})
                                : lineRow(LINE_NUMBER_SETTING, {menuText(label) + u':', text});
    };
    page.rows = {rowOf(hasAddress ? TEXT_CURRENT_ADDRESS : TEXT_CURRENT_SETTING, m_entry.current),
                 rowOf(hasAddress ? TEXT_NEW_ADDRESS : TEXT_NEW_SETTING, widened(m_typed)),
                 hintRow(hasAddress ? PROMPT_USE_DIALPAD_TO_ENTER_ADDRESS : PROMPT_USE_DIALPAD_TO_ENTER_DATA)};
    if (value.isComplete(m_typed))
        page.keys[0] = suggestedKey(SK_SAVE, [this] { save(m_typed); });
    if (!m_typed.empty())
        page.keys[1] = menuKey(SK_BACKSPACE, [this] { eraseLast(); });
    page.keys[3] = menuKey(SK_CANCEL, goesBack());
    StatusLineRecord& line = page.rows[ENTRY_ROW].line;
    for (const MenuKey& key : page.keys)
        line.softKeys[line.softKeyCount++] = key.label;
}

void EntryScreen::showText(MenuPage& page) const {
    const int lineMode = std::get<TypedText>(m_entry.input).isSecret ? LINE_SECRET_SETTING : LINE_TEXT_SETTING;
    page.rows = {lineRow(lineMode, {menuText(TEXT_CURRENT_SETTING) + u':', m_entry.current}),
                 editedRow(lineMode, {menuText(TEXT_NEW_SETTING) + u':'}), hintRow(PROMPT_USE_DIALPAD_TO_ENTER_DATA)};
}

// --- Keys ---

bool EntryScreen::controlScreen(int key) {
    holdDialPad(true);
    const auto* value = std::get_if<TypedValue>(&m_entry.input);
    return value ? typeValue(*value, key) : typeText(key);
}

bool EntryScreen::typeValue(const TypedValue& value, int key) {
    constexpr auto TAP_INTERVAL = 1500ms;
    const bool again = key == std::exchange(m_lastKey, key) && !m_tapDeadline.passed();
    m_tapDeadline = TAP_INTERVAL;
    if (keyClass(key) == KEY_CLASS_SOFT)
        return false;
    if (key == KEY_NavLeft) {
        eraseLast();
    } else if (key == KEY_NavOk) {
        if (value.isComplete(m_typed))
            save(m_typed);
        else
            refuseKey();
    } else if (key != KEY_NavRight) {  // the right key only ends multi-tap
        if (const auto typed = isDialKey(key) ? value.afterKey(m_typed, key, again) : std::nullopt)
            m_typed = *typed;
        else
            refuseKey();
    }
    return true;
}

void EntryScreen::eraseLast() {
    if (m_typed.empty())
        refuseKey();
    else
        m_typed.pop_back();
}

bool EntryScreen::typeText(int key) {
    const bool isSoftKey = keyClass(key) == KEY_CLASS_SOFT;
    const int result = isSoftKey ? panel().handleKey(keyIndex(key)) : panel().handleEditKey(key);
    const std::u16string text = panel().getEditText();
    if (isSoftKey ? result == SOFTKEY_SAVE : key == KEY_NavOk && result == CPanel::EDIT_NOT_HANDLED) {
        save(toUtf8(text));
    } else if (isSoftKey && result == SOFTKEY_CANCEL) {
        showParentScreen();
    } else if (result == CPanel::EDIT_NO_ROOM) {
        refuseKey();
    } else if (std::ssize(text) > std::get<TypedText>(m_entry.input).maxLength) {
        panel().deleteLastChar();
        refuseKey();
    }
    return true;
}

void EntryScreen::save(const std::string& typed) {
    if (m_entry.store(typed))
        showParentScreen();
    else
        refuseKey();
}
