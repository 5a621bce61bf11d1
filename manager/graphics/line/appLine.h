// A row of a list.
#pragma once

#include <string>

#include "manager/graphics/line/line.h"

class CAppLine : public CLine {
public:
    enum Style { LIST_ROW = 0, LOCAL_ROW = 5, PAGE_ROW = 6 };

    CAppLine(int row, const DisplayLayout& layout);

    // Style 0 (8, 17): a row of the list; 5: on a local panel; 6: in the browser's page. Answers 1, or -1 for another.
    // In the search of the contacts, an ordinary row without a number stands in place of the prompt.
    int setLineType(int row, int type);
    int setDefaultLineType(int row) { return setLineType(row, LIST_ROW); }

protected:
    void paintLine() override;
    DisplayLayout::Margins margins() const override;
    bool pictureShowsCallState() const override { return shownCallState() != nullptr; }
    int getFillColor() const override;
    int getTextColor() const override;
    virtual std::string rowPicture() const;  // empty: none

    bool isHalfWidth() const;
    // The state is a call state or "basic".
    std::string rowPictureOf(const std::string& folder, const std::string& state) const;
    const char* shownCallState() const;  // null for none

    int m_nStyle = LIST_ROW;
};
