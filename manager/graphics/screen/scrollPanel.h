// A list of any length on one screen, whose lines come from the application that owns it.
//
// An operation that shows lines first asks the application for them, in the calling task, then takes the display lock
// and copies the records into the rows. Painting only ever uses these copies, and so does everybody who calls with the
// lock in hand. A panel that is not on the display, or whose paint is suspended, asks once it shows again.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "manager/graphics/line/appLine.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"
#include "manager/graphics/screen/listPosition.h"
#include "manager/graphics/screen/messageText.h"
#include "manager/graphics/screen/scrollBar.h"
#include "manager/graphics/screen/selectionPanel.h"

class CScrollPanel : public CSelectionPanel, public CInterfaceScrollBar {
public:
    // The capacity is the room made at once; a list grows beyond it.
    CScrollPanel(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

    void setScrollInterface(CInterfaceScrollPanel* screen);

    void repaint() override;  // asks the application for lines: only its own task calls this
    int clear() override;     // also empties the list
    void relayout() override;
    int suspendPaint() override;
    int resumePaint(bool flush) override;
    int setEditMode(int type, int lineIndex = 0, int option = 0, int softKeySet = 0) override;
    void prepareToShow();  // fills the rows of a panel that is about to show; not under the display lock

    // --- The list ---
    int getLineCount() const override;
    int getScreenLineCount() const override;
    int getFirstVisibleLine() const override;
    void appendLines(int count, bool repaint) { appendDefaultLines(count, repaint); }
    void appendDefaultLines(int count, bool repaint);
    void appendLinesOfType(int count, int lineType, bool repaint);  // the template of records that name none
    void removeLines(int count, bool repaint);
    void deleteAllLines(bool repaint);
    void setNumOfLines(int count, int lineType, bool repaint);
    uint16_t getAppFlags(int line) const;  // of the last record that had some

    // The application is asked for these lines again.
    void InvalidateLine(int line, bool repaint, int unused = 0);
    void invalidateLineAndRepaint(int line, int unused = 0);
    void invalidateScreen();

    // --- Selection. A line outside the list changes nothing. ---
    void selectLine(int line, bool repaint);
    int selectScreenLine(int place, bool repaint);  // answers the selected line
    // For lists whose owner turns the pages. The column follows from the line, whatever the last argument says.
    void selectAppLine(int line, int firstVisibleLine, bool alternateColumn = false);
    int getSelectedLine() const override;
    int getPreviousSelectedLine() const;       // before the last change
    void setLinesSelectable(bool selectable);  // true: lines to be read only, and none is highlighted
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
    void setChild(int backgroundStyle, bool repaint);                      // a BackgroundStyle
    void createScrollBar();                                                // every list has one from the start
    void updateScrollBar(int firstLine, int lineCount, int visibleLines);  // from now on instead of the list's own

    // One wrapped text in place of the lines, until the number of lines is set.
    void setMessageMode(bool on);
    void setMessageText(const UNICODE_CHAR* text);
    void setMessageTextEx(const UNICODE_CHAR* text, int unused = 0);

protected:
    virtual WidgetPointer<CAppLine> createLineWidget(int place);

private:
    // Several tasks may ask at once, so questions are numbered: only the answer to a later one counts.
    struct Line {
        int type = LINE_TEXT;
        uint64_t question = 0;  // which the record answers
        uint64_t changed = 0;   // the last question before the line changed
        Record record;
        uint16_t appFlags = 0;
        bool isStale() const { return question <= changed; }
        bool mayChange() const { return record && record->refresh; }
    };
    struct Row {
        WidgetPointer<CAppLine> widget;
        Record shown;
        bool selected = false;
    };
    // The numbers of an application that moves the lines itself.
    struct GivenPosition final : CInterfaceScrollBar {
        int first = 0, count = 0, visible = 0;
        int getFirstVisibleLine() const override { return first; }
        int getSelectedLine() const override { return -1; }
        int getLineCount() const override { return count; }
        int getScreenLineCount() const override { return visible; }
    };
    enum class Ask { stale, changing };  // changing: those as well whose record says so

    // Runs the change under the lock, then brings the display up to date when asked to.
    template <typename Change>
    void change(bool repaint, Change change, Ask ask = Ask::changing);
    void update(Ask ask);
    bool askForLines(Ask ask);  // whether there were any
    std::vector<int> linesToAsk(Ask ask) const;
    void takeAnswer(int line, uint64_t question, const std::optional<StatusLineRecord>& answer);

    bool isShown() const;
    void showLines();  // while the panel is shown
    void fillRows();
    void showLine(Row& row, int line);
    void showOrHideRows();
    void forgetHiddenLines();
    void followSelection();

    void resize(int count, int lineType);
    void turnPage(int direction);
    void showScrollBarOf(const CInterfaceScrollBar& position);
    void showMessage(bool on);
    bool selectionShows() const { return m_highlight && !m_selectable; }

    CInterfaceScrollPanel* m_screen = nullptr;
    std::vector<Line> m_lines;
    uint64_t m_questions = 0;
    std::vector<Row> m_rows;  // by place on the screen
    ListPosition m_position;
    std::optional<GivenPosition> m_givenPosition;
    bool m_selectable = false;
    bool m_highlight = true;
    bool m_suspended = false;
    bool m_messageMode = false;
    WidgetPointer<CScrollBar> m_pScrollBar;
    WidgetPointer<MessageText> m_message;
};
