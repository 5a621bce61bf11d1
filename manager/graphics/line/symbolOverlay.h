// The symbol picker: a grid of punctuation marks and letters, from which the user chooses one to insert into a text. It
// covers the list, and the arrow keys move through it.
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

    // true: offers only marks of ASCII, no letters. false: the most used marks and, unless OPTTEXTSIZE is 0, letters.
    void setAsciiTblFlag(bool ascii);

    // These move the selection, and return 1.
    int reset();  // to the first symbol
    // From the end of a row, moveLeft and moveRight go on to the row above or below if `wrap` is true, and otherwise to
    // the other end of the same row.
    int moveLeft(bool wrap);
    int moveRight(bool wrap);
    // From the first row, moveUp() goes to the last row; from the last row, moveDown() goes to the first row.
    int moveUp();
    int moveDown();
    // These move by a screenful of rows, and stop at the first or last row. From there they go to the other end.
    int pageUp();
    int pageDown();
    // Selects the row at this place on the screen, from 0: its symbol in the present column, or its first one if the
    // row is too short. In the selected row, selects the next symbol. Returns 1; or -3: there is no such row.
    int selectScreenRow(int row);
    std::u16string getSelectedText() const;  // the selected symbol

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
    int rowAbove() const;  // of the first row: the last row
    int rowBelow() const;  // of the last row: the first row
    int select(int row, int column);
    int selectRow(int row);

    WidgetPointer<CScrollBar> m_pScrollBar;
    // What was last chosen. The table may have become shorter since, so only the functions above read these values.
    int m_nColumn = 0;
    int m_nRow = 0;
    int m_nFirstRow = 0;
    int m_nPreferredColumn = 0;  // moves up and down return to it after a shorter row
    bool m_bAsciiTable = false;
};
