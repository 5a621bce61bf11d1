// Lays out a card in lines, and draws it on the browser's page (manager/graphics/screen/browserPage.h).
// CWebPanel::setScrollPosition() then shows the drawing on the display.
#pragma once

#include "application/browser/page/pageState.h"

struct CardRow {
    // What precedes the text.
    enum class Mark {
        none,
        call,     // icon of a link that calls a number
        contact,  // icon of a link that saves a contact
        radioButton,
        checkBox,
        picture  // the row is a picture, and has no text
    };

    size_t content = 0;  // an index into Card::lines
    BrowserRow text;     // text.line is the first line of the row, also for a picture
    Mark mark = Mark::none;
    bool isSelected = false;             // for a radio button or check box
    CBrowserImage image = {nullptr, 0};  // for Mark::picture
    int lineCount = 1;
};

struct CardLayout {
    std::vector<CardRow> rows;  // from top to bottom, without gaps
    int lineCount = 0;
    uint32_t background = WBColours::WHITE;  // background colour

    const CardRow* rowAt(int line) const;  // lines count from 0; returns nullptr if the card has no such line
};

CardLayout layOutCard(const PageState& page);  // truncated to BROWSER_LINES lines
void drawCard(const CardLayout& layout);
// Highlights the selected line, or removes the highlight if `isFocused` is false.
void drawFocus(const CardLayout& layout, int line, bool isFocused);
