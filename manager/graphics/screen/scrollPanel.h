// A list of any length on one screen, whose lines come from the application that owns it.
//
// An operation that shows lines first asks the application for them, in the calling task, then takes the display lock
// and copies the records into the rows. Painting only ever uses these copies.
#pragma once

#include <vector>

#include "manager/graphics/line/appLine.h"
#include "manager/graphics/panel/panel.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"
#include "manager/graphics/screen/scrollBar.h"

class CScrollPanel : public CPanel, public CInterfaceScrollBar {
public:
    static constexpr int DEFAULT_LINES = 250;

    CScrollPanel(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);
    ~CScrollPanel() override;

    void setScrollInterface(CInterfaceScrollPanel* screen);

    void repaint() override;
    int clear() override;
    void relayout() override;
    int suspendPaint() override;
    int resumePaint(bool flush) override;

    // --- The list ---
    int getLineCount() const override;
    int getScreenLineCount() const override;
    int getFirstVisibleLine() const override;
    void appendLines(int count, bool repaint);
    void appendDefaultLines(int count, bool repaint);
    void appendLinesOfType(int count, int lineType, bool repaint);
    void removeLines(int count, bool repaint);
    void deleteAllLines(bool repaint);
    void setNumOfLines(int count, int lineType, bool repaint);

    // The application is asked for these lines again.
    void InvalidateLine(int line, bool repaint, int unused = 0);
    void invalidateLineAndRepaint(int line, int unused = 0);
    void invalidateScreen();

    // --- Selection. A line outside the list changes nothing. ---
    void selectLine(int line, bool repaint);
    int selectScreenLine(int row, bool repaint);  // answers the selected line
    void selectAppLine(int line, int firstVisibleLine, bool alternateColumn);
    int getSelectedLine() const override;
    int getPreviousSelectedLine() const;  // before the last change
    void setLinesSelectable(bool selectable);
    void setHighlightMode(bool highlight);

    enum Direction { SCROLL_DOWN = 0, SCROLL_UP = 1 };
    void scroll(int direction, int lines, bool repaint);
    void pageUp(bool repaint);
    void pageDown(bool repaint);

    // --- Around the list ---
    void setTitleIcon(int on, int unused = 0, int repaint = 1);
    void setSubTitleText(const UNICODE_CHAR* text);
    void resetTitleLineMode();
    void createScrollBar();
    void updateScrollBar(int firstLine, int lineCount, int visibleLines);

    // One wrapped text in place of the lines.
    void setMessageMode(bool on);
    void setMessageText(const UNICODE_CHAR* text);
    void setMessageTextEx(const UNICODE_CHAR* text, int unused = 0);

protected:
    void draw() override;
    virtual WidgetPointer<CAppLine> createLineWidget(int row);

private:
    struct Line {
        int type = 0;
        uint16_t appFlags = 0;
        bool refresh = true;
        bool known = false;
        StatusLineRecord record;
    };

    CInterfaceScrollPanel* m_screen = nullptr;
    int m_capacity;
    WidgetPointer<CScrollBar> m_pScrollBar;
    std::vector<WidgetPointer<CAppLine>> m_rows;
};

// The lists of the small-office call server: with a prompt line, and lines that describe themselves.
class CScrollPanel_ZPX : public CScrollPanel {
public:
    CScrollPanel_ZPX(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

protected:
    WidgetPointer<CAppLine> createLineWidget(int row) override;
};

class CScrollPanel_8Lines_ZPX : public CScrollPanel {
public:
    CScrollPanel_8Lines_ZPX(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

protected:
    WidgetPointer<CAppLine> createLineWidget(int row) override;
};
