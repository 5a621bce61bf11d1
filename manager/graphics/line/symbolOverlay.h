// The symbol picker: a grid of punctuation marks and letters over the list, moved through by the navigation keys.
#pragma once

#include <span>
#include <string>
#include <string_view>

#include "manager/graphics/screen/scrollBar.h"
#include "manager/graphics/widget/widget.h"

class CSymbolOverlay : public CWidget, public CInterfaceScrollBar {
public:
    static constexpr int COLUMNS = 9;

    explicit CSymbolOverlay(const DisplayLayout& layout);
    ~CSymbolOverlay() override;

    int reset();
    void setAsciiTblFlag(bool ascii);
    // At an end of a row these go on in the next one with wrap, and else at its other end.
    int moveLeft(bool wrap);
    int moveRight(bool wrap);
    int moveUp();
    int moveDown();
    int pageUp();
    int pageDown();
    // The row, or the next symbol of the row that is selected already. 1, or -3 for an empty row.
    int selectScreenRow(int row);
    std::u16string getSelectedText() const;

    int getFirstVisibleLine() const override;
    int getSelectedLine() const override;
    int getLineCount() const override;
    int getScreenLineCount() const override;

protected:
    void draw() override;

private:
    void drawCell(int screenRow, int column);

    std::span<const std::u16string_view> table() const;
    char16_t cell(int row, int column) const;  // 0 outside the table
    int lastColumn(int row) const;
    int selectedColumn() const;
    int rowAbove() const;  // these two go round
    int rowBelow() const;
    int select(int row, int column);
    int selectRow(int row);

    WidgetPointer<CScrollBar> m_pScrollBar;
    // As last chosen. The table may have become shorter since, so they are read through the functions above.
    int m_nColumn = 0;
    int m_nRow = 0;
    int m_nFirstRow = 0;
    int m_nPreferredColumn = 0;  // kept by moves up and down
    bool m_bAsciiTable = false;
};
