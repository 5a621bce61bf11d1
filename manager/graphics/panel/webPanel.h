// The panel of the browser. It shows the visible part of the page that the browser has drawn (browserPage.h).
#pragma once

#include "manager/graphics/panel/panel.h"
#include "manager/graphics/screen/browserPage.h"
#include "manager/graphics/screen/scrollBar.h"

class CWebPanel : public CPanel, public CInterfaceScrollBar {
public:
    CWebPanel(int viewIndex, int panelId, const DisplayLayout& layout);
    ~CWebPanel() override;

    int setTitleIconType(int type);
    // Lets the user type into an input field of the page. `lineIndex` is its place on the screen; for the rest see
    // CPanel::setEditMode. On the large displays plainTextColour makes the text white on black, unless plainBackground
    // is set, too.
    int setEditModeForInput(int type, int lineIndex, bool plainTextColour, bool plainBackground);
    void setScrollPosition(int firstVisibleLine, int lineCount);  // also shows what has been drawn on the page since

    int getFirstVisibleLine() const override { return m_firstVisibleLine; }
    int getSelectedLine() const override { return -1; }
    int getLineCount() const override { return m_lineCount; }
    int getScreenLineCount() const override;

protected:
    void draw() override;

private:
    WidgetPointer<CScrollBar> m_pScrollBar;
    int m_firstVisibleLine = 0;
    int m_lineCount = BROWSER_LINES;
};
