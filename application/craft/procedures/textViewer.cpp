#include "application/craft/procedures/textViewer.h"

#include <algorithm>

#include "core/keys/keyCodes.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"
#include "manager/graphics/screen/scrollPanel.h"

namespace {

// Returns the font for a text: names of languages need the font of that language.
std::u16string fontOf(int textId) {
    switch (textId) {
        case LANGUAGE_JAPANESE:
            return u"Japanese";
        case LANGUAGE_CHINESE:
            return u"Chinese";
        case LANGUAGE_KOREAN:
            return u"Korean";
        case LANGUAGE_RUSSIAN:
            return u"Russian";
        case LANGUAGE_HEBREW:
            return u"Hebrew";
        case LANGUAGE_ARABIC:
            return u"Arabic";
        case LANGUAGE_THAI:
            return u"Thai";
    }
    return widened(setting<eDATA_NVLANGFONTNAME>());
}

MenuRow nameRow(int textId) {
    const char* symbol = textSymbol(textId);
    return menuRow(widened(symbol ? symbol : ""), {});
}

// The row is editable, so that the cursor can move to the end of a text that is too long for the display.
MenuRow textRow(int textId) {
    std::u16string text = menuText(textId);
    std::erase(text, u'\n');
    MenuRow row = lineRow(LINE_LONG_TEXT_IN_FONT, {fontOf(textId), text, widened(setting<eDATA_NVLANGFONTNAME>())});
    for (const int key : {SOFTKEY_NONE, SOFTKEY_NONE, SOFTKEY_NONE, SOFTKEY_BACK})
        row.line.softKeys[row.line.softKeyCount++].nType = key;
    return row;
}

}  // namespace

MenuPage TextViewer::buildLines() {
    return {.title = TEXT_VIEW_TEXT_STRINGS,
            .longRows = 2 * TEXT_ID_COUNT,
            .longRow = [](int row) { return row % 2 == 0 ? nameRow(row / 2) : textRow(row / 2); },
            .keys = {MenuKey{}, {}, {}, menuKey(SK_BACK, goesBack())}};
}

void TextViewer::open() {
    panel().setEditIndicator(false);
    selectRow(1);
}

void TextViewer::close() {
    panel().setEditMode(CPanel::EDIT_OFF);
    panel().setEditIndicator(true);
}

bool TextViewer::controlScreen(int key) {
    if (key != KEY_NavLeft && key != KEY_NavRight)
        return false;
    const int moved = key == KEY_NavLeft ? panel().cursorLeft() : panel().cursorRight(false);
    if (moved != CPanel::EDIT_DONE)
        refuseKey();
    return true;
}
