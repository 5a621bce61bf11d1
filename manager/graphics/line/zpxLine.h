// A line of a list from the small-office call server. The server also chooses the line's fields, except in a form.
#pragma once

#include "manager/graphics/line/appLine.h"

class CLine_ZPX : public CAppLine {
public:
    CLine_ZPX(int row, const DisplayLayout& layout);  // `row` is the place of the line on the screen, from 0

protected:
    LineTemplate shownTemplate() const override;
    std::string rowPicture() const override;
};
