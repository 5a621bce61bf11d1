// Draws the current page on the browser's panel, with its title and soft keys. Draws nothing while another application
// has the focus.
#pragma once

#include "application/browser/page/cardLayout.h"
#include "application/browser/view/pageKeys.h"
#include "manager/graphics/panel/webPanel.h"

class PageDisplay {
public:
    // What the title and the soft keys depend on besides the page itself.
    struct Situation {
        bool isLoading = false;   // another page is being loaded
        bool hasHome = false;     // there is a home page
        bool hasPageKeys = true;  // false while a field is edited: the soft keys are those of the editor
        bool canGoBack = false;   // in the history
        bool canGoForward = false;
    };

    void open(CWebPanel* panel) { m_panel = panel; }  // the browser has got the focus
    void close() { m_panel = nullptr; }               // another application has got the focus
    bool isOpen() const { return m_panel; }
    CWebPanel& panel() const { return *m_panel; }  // only while it is open

    void show(const PageState& page, const Situation& situation);              // page, title and soft keys
    void showTitleAndKeys(const PageState& page, const Situation& situation);  // only title and soft keys
    // Shows only the title. A hint of the selected line covers the title, except while the page is loading.
    void showCaption(const PageState& page, bool isLoading = false);
    void warn(int textId);                      // shows a text instead of the title, until the title is shown again
    void removeWarning(const PageState& page);  // shows the title again if a warning covers it
    void moveFocus(PageState& page, int line);  // selects this line, and scrolls to it

    const CardLayout& layout() const { return m_layout; }
    const CardLine* focusedLine(const PageState& page) const;  // nullptr if no line is selected
    static int screenLines();                                  // how many lines of a page fit on the display
    // Return the line to which the up or down key leads, for moveFocus(), or std::nullopt if there is none. From the
    // first line, "up" leads to PageState::NO_LINE. In a picture, the keys lead to its first or last visible line,
    // unless that line is already selected.
    std::optional<int> lineAbove(const PageState& page) const;
    std::optional<int> lineBelow(const PageState& page) const;
    // Returns the page's soft key at this position on the phone, from 0. Returns nullptr if the panel has handled the
    // key itself, or if the key has no label. Call only while the display is open. Copy the key before you execute it,
    // since show() deletes it.
    const WBDo* pressSoftKey(int position);

private:
    CWebPanel* m_panel = nullptr;
    bool m_hasWarned = false;
    int m_arrows = CTitleLine::ARROWS_NONE;  // for going back and forward in the history
    CardLayout m_layout;
    PageKeys m_keys;
};
