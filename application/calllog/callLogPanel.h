// Shows a page of the call log. Only for the task "tCallLog".
#pragma once

#include <functional>
#include <vector>

#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

enum class LogView {
    list,      // the calls
    detail,    // one call
    redial,    // the redial list
    deletion,  // asks whether to delete a call
};

struct LogPage {
    LogView view = LogView::list;
    // Text ids. In a call centre, a line about the agent replaces all three.
    int title = NO_TEXT_ID;
    int subTitle = NO_TEXT_ID;
    int prompt = NO_TEXT_ID;
    bool arrows = false;          // shows that the keys "left" and "right" lead to other pages
    int agentTitle = NO_TEXT_ID;  // replaces the work state in the line about the agent
    int lineCount = 0;
    std::function<StatusLineRecord(int)> line;  // returns the line with that index, when it is to be shown
    int selectedLine = -1;                      // its index; -1 if no line is selected
    std::vector<int> softKeys;                  // text ids; NO_TEXT_ID leaves a position empty
};

class CallLogPanel final : private CInterfaceScrollPanel {
public:
    ~CallLogPanel();  // the page stays on the display, but no longer requests lines

    void show(LogPage page);
    static void resetListKeys();  // the list next shows its first soft keys, not those after "More"

    // --- These refer to the page that was shown last ---

    // `position` is that of the pressed key on the phone, from 0. Returns its index in LogPage::softKeys, or -1 if the
    // key has no label or is "More", which this call handles.
    int pressSoftKey(int position);
    // Returns the index of the line beside this line key, or -1 if there is none. Line keys are numbered from 0.
    int lineBeside(int lineKey) const;
    int linesOnScreen() const;  // how many lines fit on the display
    // Scrolls by one page, towards the first line if `up` is true. Only for a page without a selected line.
    void turnPage(bool up);

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;
    void showCaptions(CScrollPanel& panel) const;
    CScrollPanel& panel() const;

    LogPage m_page;
};
