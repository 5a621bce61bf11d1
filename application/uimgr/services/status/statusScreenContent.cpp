#include "application/uimgr/services/status/statusScreenContent.h"

#include <algorithm>

#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/panel/editType.h"

namespace {

int typedField(const StatusLineRecord& line) {
    constexpr int BESIDE_LABEL = 1;
    const int field = lineTemplate(line.lineMode).editField;
    return field >= 0 && field < StatusLineRecord::FIELDS ? field : BESIDE_LABEL;
}

bool hasEntryField(const StatusScreenContent& content) {
    const auto isEditable = [](const StatusLineRecord& line) {
        return lineTemplate(line.lineMode).editMode > EditTypes::EDIT_OFF;
    };
    return content.textEntry && hasSelection(content) &&
           (content.startupScreen || std::ranges::any_of(content.lines, isEditable));
}

bool isKeyOfEditor(const D_SOFTKEY& key) {
    return key.nType >= SOFTKEY_SAVE && key.nType <= SOFTKEY_CLEAR;
}

}  // namespace

std::u16string ScreenText::inCurrentLanguage() const {
    if (textId == 0)
        return text;
    DisplayLock lock;
    return languageTextOrEmpty(textId);
}

StatusLineRecord lineOf(const ScreenText& label) {
    StatusLineRecord line;
    line.lineMode = label.textId == 0 ? LINE_TEXT : LINE_TEXT_ID;
    line.fields[0].setText(label.text.c_str());
    line.fields[0].value = label.textId;
    return line;
}

ScreenText labelOf(const StatusLineRecord& line) {
    return line.lineMode == LINE_TEXT_ID ? ScreenText(line.fields[0].value) : ScreenText(line.fields[0].text);
}

std::u16string typedTextOf(const StatusLineRecord& line) {
    return line.fields[typedField(line)].text;
}

void setTypedText(StatusLineRecord& line, const std::u16string& text) {
    line.fields[typedField(line)].setText(text.c_str());
}

bool hasSelection(const StatusScreenContent& content) {
    return !content.blockMode && !content.longTextShown && content.selectedLine >= 0 &&
           content.selectedLine < static_cast<int>(content.lines.size());
}

std::vector<D_SOFTKEY> softKeysOf(const StatusScreenContent& content) {
    std::vector<D_SOFTKEY> keys = content.softKeys;
    if (!hasEntryField(content) || std::ranges::any_of(keys, isKeyOfEditor))
        return keys;
    const SoftKeyType ofEditor[] = {SOFTKEY_BACKSPACE, SOFTKEY_CLEAR, SOFTKEY_ENTER,
                                    content.cancelKey ? SOFTKEY_CANCEL : SOFTKEY_NONE};
    keys.resize(std::max(keys.size(), std::size(ofEditor)));
    for (size_t i = 0; i < std::size(ofEditor); ++i)
        if (keys[i].nType == SOFTKEY_NONE)
            keys[i].nType = ofEditor[i];
    return keys;
}
