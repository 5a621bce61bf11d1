// A panel with a list of any length. The list requests each visible line from the application
// (CInterfaceScrollPanel::cbLineUpdate), and caches the result.
//
// The task that changes or shows the list makes the request. If this task holds the display lock, the list shows the
// cached lines, and makes the request later: when the lock is released if it is a WindowLock (viewManager.h), otherwise
// at the next operation that repaints. A panel that is not on the display, or whose painting is suspended, requests its
// lines when it is shown again.
//
// Lines are numbered from 0 in the list. A "slot" is the position of a line on the screen (listPosition.h).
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
    // viewIndex and panelId identify the panel in the view manager (viewManager.h). Reserves memory for `capacity`
    // lines, or none if it is AUTOMATIC; the list may become longer.
    CScrollPanel(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

    // Sets the application's callback; nullptr for none. Call invalidateScreen() afterwards, since the list keeps
    // the cached lines. Another task may still be calling the previous callback.
    void setScrollInterface(CInterfaceScrollPanel* callback);

    // Requests the lines that have changed and those that are requested at each repaint (StatusLineRecord::refresh).
    // Then paints everything.
    void repaint() override;
    int clear() override;  // removes the lines, the soft keys and the texts around them, and ends text entry. Returns 1
    void relayout() override;     // repaints everything without requesting lines
    int suspendPaint() override;  // until resumePaint(), nothing is painted and no lines are requested
    // With `flush`, requests the lines and paints all changes. Without it, call repaint() afterwards.
    int resumePaint(bool flush) override;
    // Starts or ends text entry; for the arguments see CPanel::setEditMode.
    int setEditMode(int type, int lineIndex = 0, int option = 0, int softKeySet = 0) override;
    // Requests the lines of a panel that is about to be shown. Do not call it under the display lock.
    void prepareToShow();

    // --- The list ---
    int getLineCount() const override;
    int getScreenLineCount() const override;  // the number of lines that fit on the screen
    int getFirstVisibleLine() const override;
    void appendLines(int count, bool repaint) { appendDefaultLines(count, repaint); }
    void appendDefaultLines(int count, bool repaint);
    // `lineType` is the template for records that name none.
    void appendLinesOfType(int count, int lineType, bool repaint);
    void removeLines(int count, bool repaint);  // at the end of the list
    void deleteAllLines(bool repaint);
    void setNumOfLines(int count, int lineType, bool repaint);  // adds or removes lines at the end
    uint16_t getAppFlags(int line) const;                       // StatusLineRecord::appFlags

    // Call these when a line has changed, so that it is requested again.
    void InvalidateLine(int line, bool repaint, int unused = 0);
    void invalidateLineAndRepaint(int line, int unused = 0);
    void invalidateScreen();  // all lines have changed: requests the visible ones and paints them at once

    // --- Selection. Lines that the list does not have are ignored ---
    void selectLine(int line, bool repaint);
    int selectScreenLine(int slot, bool repaint);  // returns the selected line
    // Selects a line, and scrolls so that firstVisibleLine is the first one on the screen. If the selected line is not
    // visible there, scrolls on until it is. The last argument is ignored.
    void selectAppLine(int line, int firstVisibleLine, bool alternateColumn = false);
    int getSelectedLine() const override;   // 0 also if the list is empty
    int getPreviousSelectedLine() const;    // 0 also if there was none
    void setHighlightMode(bool highlight);  // false: the selected line looks like the others
    // True removes the highlight from the selected line. On the 320 x 240 display, full-width lines then also have a
    // plain white background.
    void setLinesSelectable(bool selectable);

    // Move the selection, but not beyond the ends of the list. If the selected line is not highlighted, scroll() moves
    // the list and selects its first visible line. While a long text is shown (setMessageMode), they scroll the text.
    enum Direction { SCROLL_DOWN = 0, SCROLL_UP = 1 };
    void scroll(int direction, int lines, bool repaint);
    void pageUp(bool repaint);
    void pageDown(bool repaint);

    // --- Around the list ---
    void setTitleIcon(int on, int unused = 0, int repaint = 1);  // `on` is one of CTitleLine::Arrows
    void setSubTitleText(const UNICODE_CHAR* text);              // like setSubTitle, but also paints it
    void resetTitleLineMode();                                   // restores the default template of the title line
    void setChild(int backgroundStyle, bool repaint);            // sets the BackgroundStyle of the panel
    void createScrollBar();                                      // no effect: every list has one
    // Permanently replaces the list's own scroll position in the scroll bar with this one.
    void updateScrollBar(int firstLine, int lineCount, int visibleLines);

    // Show a long text in place of the lines. setMessageMode(false) ends this, and so does every call that adds or
    // removes lines, even if their number is 0.
    void setMessageText(const UNICODE_CHAR* text);
    void setMessageMode(bool on);                                     // true: shows the last text again
    void setMessageTextEx(const UNICODE_CHAR* text, int unused = 0);  // like setMessageText

protected:
    virtual WidgetPointer<CAppLine> createLineWidget(int slot);

private:
    // Several tasks may request lines at the same time. The requests are therefore numbered, and a result is ignored
    // unless its request is newer than that of the cached record.
    struct Line {
        int type = LINE_TEXT;      // the template for a record that names none
        uint64_t request = 0;      // the number of the request that returned `record`
        uint64_t lastInvalid = 0;  // results of this request and of older ones are outdated
        Record record;             // nullptr if not requested yet, or if the line is empty
        uint16_t appFlags = 0;
        bool isStale() const { return request <= lastInvalid; }
        bool isVolatile() const { return record && record->refresh; }  // must be requested at each repaint
    };
    struct Row {
        WidgetPointer<CAppLine> widget;
        Record shown;
        bool selected = false;
    };
    // The arguments of updateScrollBar().
    struct FixedPosition final : CInterfaceScrollBar {
        int first = 0, count = 0, visible = 0;
        int getFirstVisibleLine() const override { return first; }
        int getSelectedLine() const override { return -1; }
        int getLineCount() const override { return count; }
        int getScreenLineCount() const override { return visible; }
    };
    // Which visible lines to request.
    enum class Refresh { stale, staleAndVolatile };

    // Calls `change` under the display lock. With `repaint`, requests lines and shows them afterwards.
    template <typename Change>
    void change(bool repaint, Change change, Refresh refresh = Refresh::staleAndVolatile);
    void update(Refresh refresh);
    bool requestLines(Refresh refresh);  // returns false if there was nothing to request
    std::vector<int> linesToRequest(Refresh refresh) const;
    void handleResult(int line, uint64_t request, const std::optional<StatusLineRecord>& result);

    bool isShown() const;
    void showLines();  // copies the records into the rows if the panel is on the display
    void fillRows();   // does so even if it is not
    void showLine(Row& row, int line);
    void showOrHideRows();
    void clearHiddenVolatileLines();
    void updateSelection();  // shows the selected line's prompt, soft keys and edit field

    void resize(int count, int lineType);
    void turnPage(int direction);
    void showScrollBarOf(const CInterfaceScrollBar& position);
    void showMessage(bool on);
    bool highlightsSelection() const { return m_highlight && !m_selectable; }

    CInterfaceScrollPanel* m_callback = nullptr;
    std::vector<Line> m_lines;
    uint64_t m_lastRequest = 0;
    std::vector<Row> m_rows;  // by slot
    ListPosition m_position;
    std::optional<FixedPosition> m_fixedPosition;
    bool m_selectable = false;  // see setLinesSelectable
    bool m_highlight = true;
    bool m_suspended = false;
    bool m_messageMode = false;
    WidgetPointer<CScrollBar> m_pScrollBar;
    WidgetPointer<MessageText> m_message;
};
