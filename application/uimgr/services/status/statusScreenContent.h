// The content of a status screen and the keys that it gets, as plain values. CStatusAppScreen sets and explains them;
// StatusScreenView draws them.
#pragma once

#include <bitset>
#include <string>
#include <string_view>
#include <vector>

#include "application/uimgr/services/status/statusKeyMode.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/line/statusLineRecord.h"

// Either a text id, which is shown in the current language, or a text.
struct ScreenText {
    ScreenText() = default;
    ScreenText(int id) : textId(id) {}
    ScreenText(std::u16string_view given) : textId(0), text(given) {}
    ScreenText(const std::u16string& given) : ScreenText(std::u16string_view(given)) {}
    ScreenText(const UNICODE_CHAR* given) : ScreenText(std::u16string_view(given ? given : u"")) {}

    bool isEmpty() const { return textId == NO_TEXT_ID || (textId == 0 && text.empty()); }
    std::u16string inCurrentLanguage() const;
    bool operator==(const ScreenText&) const = default;

    int textId = NO_TEXT_ID;  // 0 if `text` is used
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
    int selectedLine = -1;   // -1 for none
    bool blockMode = false;  // no line is selected, and the user scrolls all lines together

    std::vector<D_SOFTKEY> softKeys;
    int keyMode = STATUS_KEYS_ALL;  // a StatusKeyMode
    bool sendDialKeys = false;      // the key handler also gets the dial keys that enter text
    bool dialOut = false;           // the user may dial and answer calls; always so for some priorities
    bool craftAccess = true;        // the user may open the craft menu

    bool textEntry = false;
    std::bitset<MAX_LINES> offeredTexts;  // lines whose text the first character typed replaces
    int entryLength = 0;                  // the limit for text on a start-up screen, or 0 for as many as fit
    bool entryIsPassword = false;         // a start-up screen shows asterisks for the text
    bool textModeIndicator = true;        // the title shows whether letters or digits are entered
    bool confirmKey = true;               // if false, "Enter" is only shown while an entry field has a text
    bool cancelKey = true;                // if false, there is no "Cancel"

    bool startupScreen = false;  // shows the logo and the first two lines, but no title or prompt
    int titleIcon = 0;           // the arrows beside the title: a CTitleLine::Arrows

    bool operator==(const StatusScreenContent&) const = default;
};

// A line can have a label, followed by a text that the user enters.
ScreenText labelOf(const StatusLineRecord& line);
std::u16string typedTextOf(const StatusLineRecord& line);
void setTypedText(StatusLineRecord& line, const std::u16string& text);
StatusLineRecord lineOf(const ScreenText& label);  // returns a line with only this label

// Returns whether a line is selected: never in block mode, nor while the long text is shown.
bool hasSelection(const StatusScreenContent& content);
// Returns the soft keys to show: `softKeys`, and during text entry also "Bksp", "Clear", "Enter" and "Cancel" in this
// order, each only if its position is free. If the screen has its own key from SOFTKEY_SAVE to SOFTKEY_CLEAR, none of
// the four is added.
std::vector<D_SOFTKEY> softKeysOf(const StatusScreenContent& content);
