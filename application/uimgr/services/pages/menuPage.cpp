#include "application/uimgr/services/pages/menuPage.h"

#include <utility>

#include "application/uimgr/services/language/multiLingual.h"
#include "manager/graphics/display/iconIds.h"

bool readsFromRight() {
    return CMultiLingual::getInstance()->textDirection() == CMultiLingual::RIGHT_TO_LEFT;
}

std::u16string menuText(int textId) {
    return CMultiLingual::getInstance()->getText(textId);
}

std::u16string MenuLabel::text() const {
    return m_text ? m_text : menuText(m_textId);
}

MenuRow lineRow(int lineMode, const std::vector<std::u16string>& texts, MenuAction act) {
    MenuRow row{{.lineMode = lineMode}, std::move(act)};
    for (size_t field = 0; field < texts.size(); ++field)
        row.line.fields[field].setText(texts[field].c_str());
    return row;
}

MenuRow menuRow(const std::u16string& label, MenuAction act) {
    return lineRow(LINE_MENU_ITEM, {label}, std::move(act));
}

MenuRow valueRow(const std::u16string& label, const std::u16string& value, MenuAction act) {
    return lineRow(LINE_LABEL_VALUE, {label, value}, std::move(act));
}

MenuRow valueRow(int labelId, const std::u16string& value, MenuAction act) {
    return valueRow(menuText(labelId), value, std::move(act));
}

MenuRow choiceRow(const std::u16string& label, const std::u16string& value, MenuAction act) {
    MenuRow row = lineRow(readsFromRight() ? LINE_CHOICE_RIGHT_TO_LEFT : LINE_CHOICE, {label, value}, std::move(act));
    row.line.fields[2].value = ICON_ARROWS_BOTH_WAYS;
    return row;
}

MenuRow markedRow(const std::u16string& label, bool marked, MenuAction act) {
    MenuRow row =
        lineRow(readsFromRight() ? LINE_MARKED_ITEM_RIGHT_TO_LEFT : LINE_MARKED_ITEM, {label}, std::move(act));
    row.line.fields[1].value = marked ? ICON_CHECK_MARK : ICON_NONE;
    return row;
}

MenuRow editedRow(int lineMode, const std::vector<std::u16string>& texts) {
    MenuRow row = lineRow(lineMode, texts);
    for (const int key :
         {SOFTKEY_BACKSPACE, SOFTKEY_SAVE, SOFTKEY_CANCEL, SOFTKEY_CLEAR, SOFTKEY_SYMBOL, SOFTKEY_EDIT_TYPE})
        row.line.softKeys[row.line.softKeyCount++] = {.nType = key, .bHighlighted = key == SOFTKEY_SAVE};
    return row;
}

MenuKey menuKey(int textId, MenuAction act) {
    return {{.nType = SOFTKEY_TEXT_ID, .labelId = textId}, std::move(act)};
}

MenuKey suggestedKey(int textId, MenuAction act) {
    MenuKey key = menuKey(textId, std::move(act));
    key.label.bHighlighted = true;
    return key;
}
