// The bar beside a list that shows where in it the screen stands.
#pragma once

#include "manager/graphics/widget/widget.h"

// Asked under the display lock while the bar is drawn: the answers are plain members of the owner.
class CInterfaceScrollBar {
public:
    virtual int getFirstVisibleLine() const = 0;
    virtual int getSelectedLine() const = 0;
    virtual int getLineCount() const = 0;
    virtual int getScreenLineCount() const = 0;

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
