// How a card fills the lines of the display: a function of the card and its state.
#pragma once

#include "application/browser/page/pageState.h"

struct CardRow {
    enum class Mark { none, call, contact, choice, severalChoices, picture };

    size_t content = 0;  // its place in Card::lines
    BrowserRow text;     // also says where it begins; of a picture only that
    Mark mark = Mark::none;
    bool isTicked = false;
    CBrowserImage image = {nullptr, 0};
    int lineCount = 1;
};

struct CardLayout {
    std::vector<CardRow> rows;  // from top to bottom, without gaps
    int lineCount = 0;
    uint32_t ground = WBColours::WHITE;

    const CardRow* rowAt(int line) const;  // null beyond the card
};

CardLayout layOutCard(const PageState& page);
void drawCard(const CardLayout& layout);
// The user is, or no longer is, on that line.
void drawFocus(const CardLayout& layout, int line, bool isFocused);
