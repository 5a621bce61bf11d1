// Lays a card out in the lines of the browser's page (manager/graphics/screen/browserPage.h), and draws it there. The
// display shows the drawing after CWebPanel::setScrollPosition().
#pragma once

#include "application/browser/page/pageState.h"

struct CardRow {
    // What stands before the text.
    enum class Mark {
        none,
        call,            // the icon of a link that calls a number
        contact,         // the icon of a link that saves a contact
        choice,          // a radio button
        severalChoices,  // a check box
        picture          // the row is a picture, and has no text
    };

    size_t content = 0;  // what the row shows: an index into Card::lines
    BrowserRow text;     // text.line is the first line that the row takes, for a picture, too
    Mark mark = Mark::none;
    bool isTicked = false;               // the radio button or check box is ticked
    CBrowserImage image = {nullptr, 0};  // for the mark "picture"
    int lineCount = 1;
};

struct CardLayout {
    std::vector<CardRow> rows;  // from top to bottom, without gaps
    int lineCount = 0;
    uint32_t ground = WBColours::WHITE;  // the colour behind the rows

    const CardRow* rowAt(int line) const;  // lines count from 0; null: the card has no such line
};

CardLayout layOutCard(const PageState& page);  // makes at most BROWSER_LINES lines, and leaves out the rest
void drawCard(const CardLayout& layout);
// Marks the line on which the user is, or removes the mark from it if `isFocused` is false.
void drawFocus(const CardLayout& layout, int line, bool isFocused);
