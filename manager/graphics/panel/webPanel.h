// The panel of the browser. It shows the visible part of the page that the browser has drawn (browserPage.h).
#pragma once

#include "manager/graphics/panel/panel.h"
#include "manager/graphics/screen/browserPage.h"
#include "manager/graphics/screen/scrollBar.h"

class CWebPanel : public CPanel, public CInterfaceScrollBar {
public:
    // `viewIndex` and `panelId` identify the panel in the view manager (viewManager.h).
    CWebPanel(int viewIndex, int panelId, const DisplayLayout& layout);
    ~CWebPanel() override;

    // Shows one of CTitleLine::Arrows at the right end of the title. Do not call during text entry, since the arrows
    // would replace the icon that shows whether letters or digits are typed. Returns 1.
    int setTitleIconType(int type);
    // Lets the user type into an input field of the page, and returns EDIT_DONE. `type` is an EditType; EDIT_OFF ends
    // text entry. `lineIndex` is the position of the field on the screen, from 0. Pass false for
    // `plainTextColour` and `plainBackground`, as the browser does, for black text on white.
    int setEditModeForInput(int type, int lineIndex, bool plainTextColour, bool plainBackground);
    // Also shows what the browser has drawn since the last call.
    void setScrollPosition(int firstVisibleLine, int linesOfPage);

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
