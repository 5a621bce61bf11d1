// A row whose fields the small-office call server describes itself.
#pragma once

#include "manager/graphics/line/appLine.h"

class CLine_ZPX : public CAppLine {
public:
    CLine_ZPX(int row, const DisplayLayout& layout);

    int setLineData(const StatusLineRecord& record, int defaultMode) override;

protected:
    void layoutFields() override;
    std::string rowPicture() const override;
};
