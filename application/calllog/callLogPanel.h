// Shows a page of the call log on the display. Only for the task "tCallLog".
#pragma once

#include <functional>
#include <vector>

#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

enum class LogView {
    list,      // the calls
    detail,    // one call
    redial,    // the numbers to dial again
    deletion,  // asks whether to delete a call
};

struct LogPage {
    LogView view = LogView::list;
    // Text ids. A phone of a call centre shows a line about the agent in place of all three.
    int title = NO_TEXT_ID;
    int subTitle = NO_TEXT_ID;
    int prompt = NO_TEXT_ID;
    bool arrows = false;          // shows that the keys "left" and "right" lead to other pages
    int agentTitle = NO_TEXT_ID;  // stands in the line about the agent, in place of the name of the work state
    int lineCount = 0;
    std::function<StatusLineRecord(int)> line;  // makes the line with that index, when it is to be shown
    int selectedLine = -1;                      // its index; -1: no line is selected
    std::vector<int> softKeys;                  // the ids of their texts; NO_TEXT_ID leaves a place empty
};

class CallLogPanel final : private CInterfaceScrollPanel {
public:
    ~CallLogPanel();  // the page stays on the display, but no longer asks for lines

    void show(LogPage page);
    static void resetListKeys();  // the list next shows its first soft keys, and not those behind "More"

    // These are about the page that was shown last.
    // Takes the position of the pressed key on the phone, from 0. Returns its index in LogPage::softKeys. -1: the key
    // was "More", which this call carries out, or has no label.
    int pressSoftKey(int position);
    // Takes the number of a line key, from 0. Returns the index of the line beside it, as LogPage::line takes it. -1:
    // there is none.
    int lineBeside(int lineKey) const;
    int linesOnScreen() const;  // how many lines fit on the display
    void turnPage(bool up);     // true: towards the first line. Only for a page without a selected line

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;
    void showCaptions(CScrollPanel& panel) const;
    CScrollPanel& panel() const;

    LogPage m_page;
};
