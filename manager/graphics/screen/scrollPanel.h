// A panel with a list of any length. The list asks the application for each line that it shows
// (CInterfaceScrollPanel::cbLineUpdate), and keeps a copy of the answer.
//
// It asks in the task that changes or shows the list. If this task holds the display lock, the list shows its copies,
// and asks later: when the lock is released if it is a WindowLock (viewManager.h), otherwise at the next operation that
// repaints. A panel that is not on the display, or whose paint is suspended, asks when it shows again.
//
// Lines are numbered from 0 in the list. A "place" is where a line stands on the screen (listPosition.h).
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
    // viewIndex and panelId are the numbers by which the view manager finds the panel (viewManager.h). `capacity`:
    // memory for so many lines is taken at once; the list may become longer. AUTOMATIC: none is taken.
    CScrollPanel(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

    // Sets the application to ask; null: none. Then call invalidateScreen(): the list keeps the old answers. Another
    // task may still be asking the former application.
    void setScrollInterface(CInterfaceScrollPanel* screen);

    // Asks for lines that have changed, and for those whose record wants it (StatusLineRecord::refresh). Then it paints
    // everything.
    void repaint() override;
    int clear() override;         // removes lines, soft keys and the texts around them, and ends text entry. Returns 1
    void relayout() override;     // paints everything again, and asks no application for it
    int suspendPaint() override;  // until resumePaint, nothing is painted and no application is asked
    // `flush`: asks for the lines and paints what has waited. Without it call repaint() afterwards.
    int resumePaint(bool flush) override;
    // Begins or ends text entry; CPanel::setEditMode explains the arguments.
    int setEditMode(int type, int lineIndex = 0, int option = 0, int softKeySet = 0) override;
    void prepareToShow();  // asks for the lines of a panel that is about to show. Do not call it under the display lock

    // --- The list ---
    int getLineCount() const override;
    int getScreenLineCount() const override;  // how many lines fit on the screen
    int getFirstVisibleLine() const override;
    void appendLines(int count, bool repaint) { appendDefaultLines(count, repaint); }
    void appendDefaultLines(int count, bool repaint);
    // `lineType` is the template of those lines whose record names none.
    void appendLinesOfType(int count, int lineType, bool repaint);
    void removeLines(int count, bool repaint);  // removes lines at the end
    void deleteAllLines(bool repaint);
    void setNumOfLines(int count, int lineType, bool repaint);  // adds lines of this type, or removes some, at the end
    uint16_t getAppFlags(int line) const;                       // StatusLineRecord::appFlags of the line

    // Call these when a line has changed: the application is asked for it again.
    void InvalidateLine(int line, bool repaint, int unused = 0);
    void invalidateLineAndRepaint(int line, int unused = 0);
    void invalidateScreen();  // all lines have changed: asks for the visible ones and paints them at once

    // --- Selection. Lines that the list does not have are ignored ---
    void selectLine(int line, bool repaint);
    int selectScreenLine(int place, bool repaint);  // returns the number of the line that is selected now
    // Selects a line, and scrolls so that firstVisibleLine is the first one on the screen. If the selected line would
    // not show there, it scrolls on to that line. The last argument is ignored.
    void selectAppLine(int line, int firstVisibleLine, bool alternateColumn = false);
    int getSelectedLine() const override;   // 0 also when the list is empty
    int getPreviousSelectedLine() const;    // the line that was selected before; 0 also if there was none
    void setHighlightMode(bool highlight);  // false: the selected line looks like the others
    // In spite of its name, true takes the highlight from the selected line. On the 320 x 240 display, full-width lines
    // then also lose their usual picture.
    void setLinesSelectable(bool selectable);

    // These move the selection, but not beyond the ends of the list. If the selected line is not highlighted, scroll()
    // moves the list, and selects its first visible line. While a long text shows (setMessageMode), they move the text.
    enum Direction { SCROLL_DOWN = 0, SCROLL_UP = 1 };
    void scroll(int direction, int lines, bool repaint);
    void pageUp(bool repaint);
    void pageDown(bool repaint);

    // --- Around the list ---
    void setTitleIcon(int on, int unused = 0, int repaint = 1);  // `on` is one of CTitleLine::Arrows
    void setSubTitleText(const UNICODE_CHAR* text);              // as setSubTitle, and paints it
    void resetTitleLineMode();                                   // gives the title line its usual template
    void setChild(int backgroundStyle, bool repaint);            // sets the ground of the panel, a BackgroundStyle
    void createScrollBar();                                      // no effect: every list has one
    // From now on the scroll bar shows these numbers, and never again those of the list.
    void updateScrollBar(int firstLine, int lineCount, int visibleLines);

    // These show a long text in place of the lines. setMessageMode(false) ends that, and so does every call that adds
    // or removes lines, even none.
    void setMessageText(const UNICODE_CHAR* text);
    void setMessageMode(bool on);                                     // true: shows the last text again
    void setMessageTextEx(const UNICODE_CHAR* text, int unused = 0);  // as setMessageText

protected:
    virtual WidgetPointer<CAppLine> createLineWidget(int place);

private:
    // Several tasks may ask the application at the same time. So the questions are numbered, and an answer counts only
    // if it belongs to a later question than the record that is known.
    struct Line {
        int type = LINE_TEXT;   // the id of the template for a record that names none
        uint64_t question = 0;  // the number of the question that `record` answers
        uint64_t changed = 0;   // the number of the last question before the line has changed
        Record record;          // null: not asked yet, or the application has nothing to show there
        uint16_t appFlags = 0;
        bool isStale() const { return question <= changed; }
        // The application wants to be asked at each repaint.
        bool mayChange() const { return record && record->refresh; }
    };
    struct Row {
        WidgetPointer<CAppLine> widget;
        Record shown;
        bool selected = false;
    };
    // What the application has given to updateScrollBar.
    struct GivenPosition final : CInterfaceScrollBar {
        int first = 0, count = 0, visible = 0;
        int getFirstVisibleLine() const override { return first; }
        int getSelectedLine() const override { return -1; }
        int getLineCount() const override { return count; }
        int getScreenLineCount() const override { return visible; }
    };
    // For which visible lines to ask the application.
    enum class Ask {
        stale,     // those that have changed
        changing,  // the stale ones, and those whose record wants it at each repaint
    };

    // Calls `change` under the display lock. With `repaint`, asks for lines and shows them afterwards.
    template <typename Change>
    void change(bool repaint, Change change, Ask ask = Ask::changing);
    void update(Ask ask);
    bool requestLines(Ask ask);  // false: there was nothing to ask
    std::vector<int> linesToAsk(Ask ask) const;
    void handleAnswer(int line, uint64_t question, const std::optional<StatusLineRecord>& answer);

    bool isShown() const;
    void showLines();  // copies the records into the rows, if the panel is on the display
    void fillRows();   // copies them even if the panel is not on the display
    void showLine(Row& row, int line);
    void showOrHideRows();
    void clearChangingHiddenLines();
    void updateSelection();  // shows the selected line's prompt, soft keys and edit field

    void resize(int count, int lineType);
    void turnPage(int direction);
    void showScrollBarOf(const CInterfaceScrollBar& position);
    void showMessage(bool on);
    bool selectionShows() const { return m_highlight && !m_selectable; }  // the selected line is highlighted

    CInterfaceScrollPanel* m_screen = nullptr;
    std::vector<Line> m_lines;
    uint64_t m_questions = 0;  // the number of the last question
    std::vector<Row> m_rows;   // by place on the screen
    ListPosition m_position;
    std::optional<GivenPosition> m_givenPosition;
    bool m_selectable = false;  // see setLinesSelectable
    bool m_highlight = true;
    bool m_suspended = false;
    bool m_messageMode = false;
    WidgetPointer<CScrollBar> m_pScrollBar;
    WidgetPointer<MessageText> m_message;
};
