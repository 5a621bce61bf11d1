// The scroll bar of a list. It is empty if the whole list is visible.
#pragma once

#include "manager/graphics/widget/widget.h"

// Provides the scroll position. The scroll bar calls it under the display lock whenever it is drawn, so the functions
// must neither block nor call an application.
class CInterfaceScrollBar {
public:
    virtual int getFirstVisibleLine() const = 0;  // counted from 0
    virtual int getSelectedLine() const = 0;      // -1 if none. Not used by the scroll bar
    virtual int getLineCount() const = 0;         // of the whole list
    virtual int getScreenLineCount() const = 0;   // the number of lines that fit on the screen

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
    int thumbTop(int thumbHeight, int hiddenLines) const;

    const CInterfaceScrollBar& m_owner;
};
