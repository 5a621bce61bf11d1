#include "application/options/optionPage.h"

#include <utility>

#include "application/uimgr/services/language/multiLingual.h"
#include "manager/graphics/display/iconIds.h"

std::u16string optionText(int textId) {
    return CMultiLingual::getInstance()->getText(textId);
}

OptionRow optionRow(int lineMode, const std::vector<std::u16string>& texts, OptionAction act) {
    OptionRow row{{.lineMode = lineMode}, std::move(act)};
    for (size_t field = 0; field < texts.size(); ++field)
        row.line.fields[field].setText(texts[field].c_str());
    return row;
}

OptionRow menuRow(const std::u16string& label, OptionAction act) {
    return optionRow(LINE_MENU_ITEM, {label}, std::move(act));
}

OptionRow valueRow(const std::u16string& label, const std::u16string& value, OptionAction act) {
    return optionRow(LINE_LABEL_VALUE, {label, value}, std::move(act));
}

OptionRow valueRow(int labelId, const std::u16string& value, OptionAction act) {
    return valueRow(optionText(labelId), value, std::move(act));
}

OptionRow markedRow(const std::u16string& label, bool marked, OptionAction act) {
    const bool fromRight = CMultiLingual::getInstance()->textDirection() == CMultiLingual::RIGHT_TO_LEFT;
    OptionRow row = optionRow(fromRight ? LINE_MARKED_ITEM_RIGHT_TO_LEFT : LINE_MARKED_ITEM, {label}, std::move(act));
    row.line.fields[1].value = marked ? ICON_CHECK_MARK : ICON_NONE;
    return row;
}

OptionKey optionKey(int textId, OptionAction act) {
    return {{.nType = SOFTKEY_TEXT_ID, .labelId = textId}, std::move(act)};
}

OptionKey suggestedKey(int textId, OptionAction act) {
    OptionKey key = optionKey(textId, std::move(act));
    key.label.bHighlighted = true;
    return key;
}
