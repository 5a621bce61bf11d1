// Draws the present page on the browser's panel, with its title and soft keys. While another application is in front,
// it draws nothing.
#pragma once

#include "application/browser/page/cardLayout.h"
#include "application/browser/view/pageKeys.h"
#include "manager/graphics/panel/webPanel.h"

class PageDisplay {
public:
    // What the title and the soft keys depend on, besides the page itself.
    struct Situation {
        bool isLoading = false;   // another page is being loaded
        bool hasHome = false;     // there is a home page
        bool hasPageKeys = true;  // false: a field is edited, and the soft keys are those of the editor
        bool canGoBack = false;   // in the history
        bool canGoForward = false;
    };

    void open(CWebPanel* panel) { m_panel = panel; }  // the browser is in front now
    void close() { m_panel = nullptr; }               // another application is in front now
    bool isOpen() const { return m_panel; }
    CWebPanel& panel() const { return *m_panel; }  // only while it is open

    void show(const PageState& page, const Situation& situation);        // page, title and soft keys
    void showAround(const PageState& page, const Situation& situation);  // only title and soft keys
    void showCaption(const PageState& page, bool isLoading = false);     // only the title, or the hint that covers it
    void warn(int textId);                      // shows a text in place of the title, until the title is shown again
    void removeWarning(const PageState& page);  // shows the title again, if a warning stands in its place
    void moveFocus(PageState& page, int line);  // moves the user to this line, and shows it

    const CardLayout& layout() const { return m_layout; }
    const CardLine* focusedLine(const PageState& page) const;  // what stands where the user is; null: nothing
    static int screenLines();                                  // how many lines of a page fit on the display
    // Where the up or down key leads, for moveFocus(); from the first line, "up" leads to PageState::NO_LINE. None: the
    // user cannot go further. In a picture, the keys lead to the edge of its visible part first.
    std::optional<int> lineAbove(const PageState& page) const;
    std::optional<int> lineBelow(const PageState& page) const;
    // Returns the key of the page at this position on the phone, from 0. Null: the panel itself has handled the key, or
    // it has no label. Only while the display is open. Copy the key before you run it, since show() deletes it.
    const WBDo* pressSoftKey(int position);

private:
    CWebPanel* m_panel = nullptr;
    bool m_hasWarned = false;
    int m_arrows = CTitleLine::ARROWS_NONE;  // for going back and forward in the history
    CardLayout m_layout;
    PageKeys m_keys;
};
