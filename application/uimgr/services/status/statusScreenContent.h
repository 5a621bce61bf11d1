// What a status screen shows and which keys it takes, as plain values.
#pragma once

#include <bitset>
#include <string>
#include <string_view>
#include <vector>

#include "application/uimgr/services/status/statusKeyMode.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/line/statusLineRecord.h"

// A text id, whose text follows the language, or a text as it is.
struct ScreenText {
    ScreenText() = default;
    ScreenText(int id) : textId(id) {}
    ScreenText(std::u16string_view given) : textId(0), text(given) {}
    ScreenText(const std::u16string& given) : ScreenText(std::u16string_view(given)) {}
    ScreenText(const UNICODE_CHAR* given) : ScreenText(std::u16string_view(given ? given : u"")) {}

    bool isEmpty() const { return textId == NO_TEXT_ID || (textId == 0 && text.empty()); }
    std::u16string inCurrentLanguage() const;
    bool operator==(const ScreenText&) const = default;

    int textId = NO_TEXT_ID;  // 0: the text
    std::u16string text;
};

struct StatusScreenContent {
    static constexpr int MOST_LINES = 12;

    ScreenText title;
    ScreenText subTitle;
    ScreenText prompt;

    ScreenText longText;
    bool longTextShown = false;  // in place of the lines
    std::vector<StatusLineRecord> lines;
    int selectedLine = -1;  // -1: none
    bool blockMode = false;

    std::vector<D_SOFTKEY> softKeys;
    int keyMode = STATUS_KEYS_ALL;
    bool sendDialKeys = false;
    bool dialOut = false;
    bool craftAccess = true;

    bool textEntry = false;
    std::bitset<MOST_LINES> offeredTexts;  // of these lines: the first character that the user types replaces the text
    int entryLength = 0;                   // of a start-up screen; 0: as its line says
    bool entryIsPassword = false;
    bool textModeIndicator = true;
    bool confirmKey = true;
    bool cancelKey = true;

    bool startupScreen = false;
    int titleIcon = 0;

    bool operator==(const StatusScreenContent&) const = default;
};

// The text before what is typed, and the typed text itself: in the edited field of the line's template, or, on start-up
// screens, beside the label.
ScreenText labelOf(const StatusLineRecord& line);
std::u16string typedTextOf(const StatusLineRecord& line);
void setTypedText(StatusLineRecord& line, const std::u16string& text);
StatusLineRecord lineOf(const ScreenText& label);

bool hasSelection(const StatusScreenContent& content);
// The soft keys that it shows. Where a text is entered and the owner has given none of the editor's keys, these fill
// the places that it left empty: Bksp, Clear, Enter, Cancel.
std::vector<D_SOFTKEY> softKeysOf(const StatusScreenContent& content);
