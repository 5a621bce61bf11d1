// A row of a list.
#pragma once

#include <string>

#include "manager/graphics/line/line.h"

class CAppLine : public CLine {
public:
    enum Style { LIST_ROW = 0, LOCAL_ROW = 5, PAGE_ROW = 6 };  // in a list, on a local panel, in the browser's page

    CAppLine(int row, const DisplayLayout& layout);

    // The type is a Style, where 8 and 17 are list rows too. Answers 1, or -1 for another.
    // In the search of the contacts, an ordinary row without a number stands in place of the prompt.
    int setLineType(int row, int type);
    int setDefaultLineType(int row) { return setLineType(row, LIST_ROW); }

protected:
    void paintLine() override;
    DisplayLayout::Margins margins() const override;
    bool pictureShowsCallState() const override { return shownCallState() != nullptr; }
    bool keepsRoomOfIcon() const override { return m_layout.isLarge(); }
    int getFillColor() const override;
    int getTextColor() const override;
    virtual std::string rowPicture() const;  // empty: none

    bool isHalfWidth() const;
    // The state is a call state or "basic".
    std::string rowPictureOf(const std::string& folder, const std::string& state) const;
    const char* shownCallState() const;  // null for none

    int m_nStyle = LIST_ROW;
};
