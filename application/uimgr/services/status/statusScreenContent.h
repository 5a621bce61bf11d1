// What a status screen shows and which keys it gets, as plain values. CStatusAppScreen fills them in, and explains
// them; StatusScreenView draws them.
#pragma once

#include <bitset>
#include <string>
#include <string_view>
#include <vector>

#include "application/uimgr/services/status/statusKeyMode.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/line/statusLineRecord.h"

// Either a text id, whose text is in the language of the phone, or a text.
struct ScreenText {
    ScreenText() = default;
    ScreenText(int id) : textId(id) {}
    ScreenText(std::u16string_view given) : textId(0), text(given) {}
    ScreenText(const std::u16string& given) : ScreenText(std::u16string_view(given)) {}
    ScreenText(const UNICODE_CHAR* given) : ScreenText(std::u16string_view(given ? given : u"")) {}

    bool isEmpty() const { return textId == NO_TEXT_ID || (textId == 0 && text.empty()); }
    std::u16string inCurrentLanguage() const;
    bool operator==(const ScreenText&) const = default;

    int textId = NO_TEXT_ID;  // 0: `text` counts
    std::u16string text;
};

struct StatusScreenContent {
    static constexpr int MAX_LINES = 12;

    ScreenText title;
    ScreenText subTitle;
    ScreenText prompt;

    ScreenText longText;
    bool longTextShown = false;  // instead of the lines
    std::vector<StatusLineRecord> lines;
    int selectedLine = -1;   // -1: none
    bool blockMode = false;  // no line is selected, and the user scrolls all lines together

    std::vector<D_SOFTKEY> softKeys;
    int keyMode = STATUS_KEYS_ALL;  // which keys the screen gets: a StatusKeyMode
    bool sendDialKeys = false;      // the key handler also gets the dial keys that type a text
    // The user may dial and take calls. With the priorities "notice" and "power" they always may.
    bool dialOut = false;
    bool craftAccess = true;  // the user may open the craft menu

    bool textEntry = false;
    // The lines whose text is replaced by the first character that the user types.
    std::bitset<MAX_LINES> offeredTexts;
    int entryLength = 0;            // the most characters that a start-up screen takes; 0: as many as its line allows
    bool entryIsPassword = false;   // a start-up screen shows stars for the text
    bool textModeIndicator = true;  // the title shows whether letters or digits are entered
    bool confirmKey = true;         // false: "Enter" only shows while a line has an entered or offered text
    bool cancelKey = true;          // false: there is no "Cancel"

    bool startupScreen = false;  // shows the logo and the first two lines, but no title or prompt
    int titleIcon = 0;           // the arrows beside the title: a CTitleLine::Arrows

    bool operator==(const StatusScreenContent&) const = default;
};

// A line can have a label, and behind it a text that the user enters.
ScreenText labelOf(const StatusLineRecord& line);
std::u16string typedTextOf(const StatusLineRecord& line);
void setTypedText(StatusLineRecord& line, const std::u16string& text);
StatusLineRecord lineOf(const ScreenText& label);  // a line that shows only this text

// True: a line is selected. Always false in block mode, and while the long text is shown.
bool hasSelection(const StatusScreenContent& content);
// The soft keys to show: `softKeys`, and while a text is entered also "Bksp", "Clear", "Enter" and "Cancel" in this
// order, each only if its place is free. A screen with a key from SOFTKEY_SAVE to SOFTKEY_CLEAR gets none of the four.
std::vector<D_SOFTKEY> softKeysOf(const StatusScreenContent& content);
