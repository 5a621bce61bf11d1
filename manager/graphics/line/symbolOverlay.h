// The symbol picker: a grid of punctuation marks and letters, from which the user inserts one into a text. It covers
// the list, and the arrow keys move the selection.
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

    // true: only ASCII punctuation marks. false: the most common marks and, unless large text is selected (OPTTEXTSIZE
    // 0), letters.
    void setAsciiTblFlag(bool ascii);

    // These move the selection, and return 1.
    int reset();  // to the first symbol
    // At the end of a row, these continue in the row above or below if `wrap` is true, and otherwise at the opposite
    // end of the same row.
    int moveLeft(bool wrap);
    int moveRight(bool wrap);
    // These wrap around from the first row to the last, and vice versa.
    int moveUp();
    int moveDown();
    // These move by a screenful of rows, and stop at the first or last row. From there they wrap around.
    int pageUp();
    int pageDown();
    // Selects the row at a position on the screen, from 0: its symbol in the current column, or the first one if the
    // row is too short. If the row is already selected, selects its next symbol. Returns -3 if there is no such row.
    int selectScreenRow(int row);
    std::u16string getSelectedText() const;

    // For the scroll bar. A line is a row of the grid.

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
    int rowAbove() const;  // wraps around to the last row
    int rowBelow() const;  // wraps around to the first row
    int select(int row, int column);
    int selectRow(int row);

    WidgetPointer<CScrollBar> m_pScrollBar;
    // The last selection. The table may have become shorter since, so only the functions above read these members.
    int m_nColumn = 0;
    int m_nRow = 0;
    int m_nFirstRow = 0;
    int m_nPreferredColumn = 0;  // moving up or down returns to it after a shorter row
    bool m_bAsciiTable = false;
};
