// A line of a list from the small-office call server, which also defines the fields of the line, except in a form.
#pragma once

#include "manager/graphics/line/appLine.h"

class CLine_ZPX : public CAppLine {
public:
    CLine_ZPX(int slot, const DisplayLayout& layout);  // `slot` is the position of the line on the screen, from 0

protected:
    LineTemplate shownTemplate() const override;
    std::string rowPicture() const override;
};
