// A list of any length on one screen, whose lines come from the application that owns it.
//
// An operation that shows lines first asks the application for them, in the calling task, then takes the display lock
// and copies the records into the rows. Painting only ever uses these copies, and so does everybody who calls with the
// lock in hand. A panel that is not on the display, or whose paint is suspended, asks once it shows again.
#pragma once

#include <memory>
#include <vector>

#include "manager/graphics/line/appLine.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"
#include "manager/graphics/screen/listPosition.h"
#include "manager/graphics/screen/messageText.h"
#include "manager/graphics/screen/scrollBar.h"
#include "manager/graphics/screen/selectionPanel.h"

class CScrollPanel : public CSelectionPanel {
public:
    static constexpr int DEFAULT_LINES = 250;

    CScrollPanel(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

    void setScrollInterface(CInterfaceScrollPanel* screen);

    void repaint() override;
    int clear() override;  // also empties the list
    void relayout() override;
    int suspendPaint() override;
    int resumePaint(bool flush) override;
    void prepareToShow();  // fills the rows of a panel that is about to show; not under the display lock

    // --- The list ---
    int getLineCount() const;
    int getScreenLineCount() const;
    int getFirstVisibleLine() const;
    void appendLines(int count, bool repaint);
    void appendDefaultLines(int count, bool repaint);
    void appendLinesOfType(int count, int lineType, bool repaint);  // the template of records that name none
    void removeLines(int count, bool repaint);
    void deleteAllLines(bool repaint);
    void setNumOfLines(int count, int lineType, bool repaint);

    // The application is asked for these lines again.
    void InvalidateLine(int line, bool repaint, int unused = 0);
    void invalidateLineAndRepaint(int line, int unused = 0);
    void invalidateScreen();

    // --- Selection. A line outside the list changes nothing. ---
    void selectLine(int line, bool repaint);
    int selectScreenLine(int row, bool repaint);         // answers the selected line
    void selectAppLine(int line, int firstVisibleLine);  // for lists that are turned page by page
    int getSelectedLine() const;
    int getPreviousSelectedLine() const;  // before the last change
    void setLinesSelectable(bool selectable);
    void setHighlightMode(bool highlight);

    // Moves the selection; where none shows, the lines.
    enum Direction { SCROLL_DOWN = 0, SCROLL_UP = 1 };
    void scroll(int direction, int lines, bool repaint);
    void pageUp(bool repaint);
    void pageDown(bool repaint);

    // --- Around the list ---
    void setTitleIcon(int on, int unused = 0, int repaint = 1);
    void setSubTitleText(const UNICODE_CHAR* text);
    void resetTitleLineMode();
    void createScrollBar();
    void updateScrollBar(int firstLine, int lineCount, int visibleLines);  // from now on instead of the list's own

    // One wrapped text in place of the lines, until the list changes.
    void setMessageMode(bool on);
    void setMessageText(const UNICODE_CHAR* text);
    void setMessageTextEx(const UNICODE_CHAR* text, int unused = 0);

protected:
    virtual WidgetPointer<CAppLine> createLineWidget(int row);

private:
    using Record = std::shared_ptr<const StatusLineRecord>;
    struct Line {
        int type = 0;
        Record record;          // as the application last answered
        unsigned question = 0;  // which it answered
        unsigned changed = 0;   // the last question before the line changed
        bool isStale() const { return question <= changed; }
    };
    struct Row {
        WidgetPointer<CAppLine> widget;
        Record shown;
    };
    enum class Ask { stale, changing };  // changing: those as well whose record says so

    bool isShown() const;
    void update(Ask ask);
    void askForLines(Ask ask);
    std::vector<int> linesToAsk(Ask ask) const;
    void showLines();  // unless paint is suspended
    void fillRows();
    void showLine(Row& row, int line);
    void forgetHiddenLines();
    void followSelection();
    void resize(int count, int lineType, bool repaint);
    void turnPage(int direction, bool repaint);
    void showScrollBarOf(const CInterfaceScrollBar& position);
    bool selectionShows() const { return m_highlight && !m_selectable; }

    CInterfaceScrollPanel* m_screen = nullptr;
    const int m_capacity;
    std::vector<Line> m_lines;
    unsigned m_questions = 0;  // several tasks may ask at once
    std::vector<Row> m_rows;
    Record m_followed;  // the record of the selected line, as last shown around the list
    ListPosition m_position;
    ListPosition m_givenPosition;  // of the scroll bar, when the application moves the lines itself
    bool m_selectable = false;
    bool m_highlight = true;
    bool m_suspended = false;
    bool m_messageMode = false;
    WidgetPointer<CScrollBar> m_pScrollBar;
    WidgetPointer<MessageText> m_message;
};

// The lists of the small-office call server: with a prompt line, and lines that describe themselves. The layout gives
// them full or half-width rows.
class CScrollPanel_ZPX : public CScrollPanel {
public:
    CScrollPanel_ZPX(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

protected:
    WidgetPointer<CAppLine> createLineWidget(int row) override;
};
