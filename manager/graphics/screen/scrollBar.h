// The bar beside a list. It shows which part of the list is on the screen, and nothing when that is the whole list.
#pragma once

#include "manager/graphics/widget/widget.h"

// The list's side of a scroll bar. The bar asks whenever it is drawn, under the display lock, so the owner must answer
// from its own data.
class CInterfaceScrollBar {
public:
    virtual int getFirstVisibleLine() const = 0;  // its number in the list, from 0
    virtual int getSelectedLine() const = 0;      // its number in the list; -1: none. The bar never asks this
    virtual int getLineCount() const = 0;         // of the whole list
    virtual int getScreenLineCount() const = 0;   // how many lines fit on the screen

protected:
    ~CInterfaceScrollBar() = default;
};

class CScrollBar : public CWidget {
public:
    CScrollBar(const CInterfaceScrollBar& owner, const CRect& rect, const DisplayLayout& layout);

protected:
    void draw() override;

private:
    void drawPictures(int hiddenLines);
    int tabTop(int tabHeight, int hiddenLines) const;

    const CInterfaceScrollBar& m_owner;
};
