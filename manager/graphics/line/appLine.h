// A line of a list. As a CEditLine it also serves the other screens, where the user types a text.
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

    // `row` is the place of the line on the screen, from 0, in the numbering of DisplayLayout.
    CAppLine(int row, const DisplayLayout& layout);

    // Gives the line another place, and the look of a Style. The types 8 and 17 also mean LIST_ROW. Returns 1, or -1 if
    // there is no such type: the line then stays in its place.
    // While the contacts are searched, LIST_ROW with `row` -1 puts the line in place of the prompt: the user types the
    // name there.
    int setLineType(int row, int type);
    int setDefaultLineType(int row) { return setLineType(row, LIST_ROW); }

protected:
    void paintLine() override;
    DisplayLayout::Margins margins() const override;
    bool pictureShowsCallState() const override { return shownCallState() != nullptr; }
    bool keepsRoomForIcon() const override { return m_layout.isLarge(); }
    int getFillColor() const override;
    int getTextColor() const override;
    virtual std::string rowPicture() const;  // the name of the picture behind the line; empty: there is none

    bool isHalfWidth() const;  // the list has two columns
    // The name of a picture. `state` is the state of a call as in shownCallState(), or "basic" for a line without a
    // call.
    std::string rowPictureOf(const std::string& folder, const std::string& state) const;
    // The state of a call as the picture behind the line shows it, for example "hold"; null: it shows none.
    const char* shownCallState() const;

    int m_nStyle = LIST_ROW;  // a Style
};
