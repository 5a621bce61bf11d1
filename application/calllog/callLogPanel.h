// Puts a page of the call log on the display. Only for "tCallLog".
#pragma once

#include <functional>
#include <vector>

#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

enum class LogView { list, detail, redial, deletion };

struct LogPage {
    LogView view = LogView::list;
    int title = NO_TEXT_ID;
    int subTitle = NO_TEXT_ID;
    int prompt = NO_TEXT_ID;
    bool arrows = false;  // left and right lead somewhere
    int lineCount = 0;
    std::function<StatusLineRecord(int)> line;  // made as it comes to show, since a record is large
    int selectedLine = -1;                      // -1: they are only read
    std::vector<int> softKeys;                  // their texts
};

class CallLogPanel final : private CInterfaceScrollPanel {
public:
    ~CallLogPanel();

    void show(LogPage page);
    static void showFirstKeys();  // of the list, next time

    // Of the page that was shown last; -1 for none.
    int softKeyAt(int position);  // its index in the page. "More" is the panel's own matter.
    int lineBeside(int lineKey) const;
    int linesOnScreen() const;
    void turnPage(bool up);

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;
    void showCaptions(CScrollPanel& panel) const;
    CScrollPanel& panel() const;

    LogPage m_page;
};
