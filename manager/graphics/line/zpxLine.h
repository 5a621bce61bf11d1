// A row whose fields the small-office call server describes itself.
#pragma once

#include "manager/graphics/line/appLine.h"

class CLine_ZPX : public CAppLine {
public:
    CLine_ZPX(int row, const DisplayLayout& layout);

protected:
    LineTemplate shownTemplate() const override;
    std::string rowPicture() const override;
};
