// The panel of the browser. It shows the visible part of the page that the browser has drawn (browserPage.h).
#pragma once

#include "manager/graphics/panel/panel.h"
#include "manager/graphics/screen/browserPage.h"
#include "manager/graphics/screen/scrollBar.h"

class CWebPanel : public CPanel, public CInterfaceScrollBar {
public:
    // viewIndex and panelId are the numbers by which the view manager finds the panel (viewManager.h).
    CWebPanel(int viewIndex, int panelId, const DisplayLayout& layout);
    ~CWebPanel() override;

    // Shows one of CTitleLine::Arrows. During a text entry the arrows would hide the icon for the EditType. Returns 1.
    int setTitleIconType(int type);
    // Lets the user type into an input field of the page. `type` is an EditType; EDIT_OFF ends it. `lineIndex` is the
    // place of the field on the screen, from 0. The phone passes false for both colours: black text. Returns EDIT_DONE.
    int setEditModeForInput(int type, int lineIndex, bool plainTextColour, bool plainBackground);
    void setScrollPosition(int firstVisibleLine, int linesOfPage);  // also shows what was drawn since the last call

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
