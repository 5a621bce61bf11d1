// A line of a list. Other screens use the derived CEditLine for text entry.
#pragma once

#include <string>

#include "manager/graphics/line/line.h"

class CAppLine : public CLine {
public:
    enum Style {
        LIST_ROW = 0,
        LOCAL_ROW = 5,  // text entry on the phone's own screens (localPanel.h)
        PAGE_ROW = 6,   // text entry on a web page
    };

    // `slot` is the position of the line on the screen, from 0, as numbered in DisplayLayout.
    CAppLine(int slot, const DisplayLayout& layout);

    // Moves the line, and gives it the look of a Style. The types 8 and 17 are treated as LIST_ROW. Returns 1, or -1
    // for an unknown type, which does not move the line.
    // During a contact search, LIST_ROW with `slot` -1 puts the line in place of the prompt, for typing the name.
    int setLineType(int slot, int type);
    int setDefaultLineType(int slot) { return setLineType(slot, LIST_ROW); }

protected:
    void paintLine() override;
    DisplayLayout::Margins margins() const override;
    bool pictureShowsCallState() const override { return shownCallState() != nullptr; }
    bool keepsRoomForIcon() const override { return m_layout.isLarge(); }
    int getFillColor() const override;
    int getTextColor() const override;
    virtual std::string rowPicture() const;  // the name of the background picture; empty if there is none

    bool isHalfWidth() const;  // the list has two columns
    // Returns the name of a background picture. `state` is a call state from shownCallState(), or "basic" for a line
    // without a call.
    std::string rowPictureOf(const std::string& folder, const std::string& state) const;
    // Returns the call state that the background picture shows, for example "hold", or nullptr if it shows none.
    const char* shownCallState() const;

    int m_nStyle = LIST_ROW;  // a Style
};
