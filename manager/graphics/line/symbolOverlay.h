// The symbol picker: a grid of punctuation marks and letters over the list, moved through by the navigation keys.
#pragma once

#include <string>

#include "manager/graphics/screen/scrollBar.h"
#include "manager/graphics/widget/widget.h"

class CSymbolOverlay : public CWidget, public CInterfaceScrollBar {
public:
    explicit CSymbolOverlay(const DisplayLayout& layout);
    ~CSymbolOverlay() override;

    int reset();
    void setAsciiTblFlag(bool ascii);
    int moveLeft(bool wrap);
    int moveRight(bool wrap);
    int moveUp();
    int moveDown();
    int pageUp();
    int pageDown();
    int selectScreenRow(int row);  // 1, or -3 for an empty row
    std::u16string getSelectedText() const;

    int getFirstVisibleLine() const override { return m_nFirstRow; }
    int getSelectedLine() const override { return m_nRow; }
    int getLineCount() const override;
    int getScreenLineCount() const override;

protected:
    void draw() override;

private:
    WidgetPointer<CScrollBar> m_pScrollBar;
    int m_nColumn = 0;
    int m_nRow = 0;
    int m_nFirstRow = 0;
    int m_nPreferredColumn = 0;
    bool m_bAsciiTable = false;
};
