// Lays a card out in lines of the display, and draws it.
#pragma once

#include "application/browser/page/pageState.h"

struct CardRow {
    enum class Mark { none, call, contact, choice, severalChoices, picture };

    size_t content = 0;                  // what the row shows: an index into Card::lines
    BrowserRow text;                     // text.line is the first line that the row takes, for a picture, too
    Mark mark = Mark::none;              // the icon or box before the text; "picture": there is no text
    bool isTicked = false;               // for the marks "choice" and "severalChoices"
    CBrowserImage image = {nullptr, 0};  // for the mark "picture"
    int lineCount = 1;
};

struct CardLayout {
    std::vector<CardRow> rows;  // from top to bottom, without gaps
    int lineCount = 0;
    uint32_t ground = WBColours::WHITE;  // the colour behind the rows

    const CardRow* rowAt(int line) const;  // lines count from 0; null: the card has no such line
};

CardLayout layOutCard(const PageState& page);  // what does not fit into BROWSER_LINES is left out
void drawCard(const CardLayout& layout);
// Marks the line on which the user is, or removes the mark.
void drawFocus(const CardLayout& layout, int line, bool isFocused);
