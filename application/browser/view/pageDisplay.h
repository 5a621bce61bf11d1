// The browser's panel, as long as it is in front: the page, what it is called, and its soft keys.
#pragma once

#include "application/browser/page/cardLayout.h"
#include "application/browser/view/pageKeys.h"
#include "manager/graphics/panel/webPanel.h"

class PageDisplay {
public:
    // What shows besides the page itself.
    struct Situation {
        bool isLoading = false;  // another page
        bool hasHome = false;
        bool hasOwnKeys = true;  // else they are those of the field that is edited
        bool canGoBack = false;
        bool canGoForward = false;
    };

    void open(CWebPanel* panel) { m_panel = panel; }
    void close() { m_panel = nullptr; }
    bool isOpen() const { return m_panel; }
    CWebPanel& panel() const { return *m_panel; }

    void show(const PageState& page, const Situation& situation);  // all of it
    void showAround(const PageState& page, const Situation& situation);
    void showCaption(const PageState& page, bool isLoading = false);
    void warn(int textId);  // in place of the caption
    void takeWarningBack(const PageState& page);
    void moveFocus(PageState& page, int line);

    const CardLayout& layout() const { return m_layout; }
    const CardLine* focusedLine(const PageState& page) const;  // null for none
    static int screenLines();
    // Of a picture the user sees first one end, then the other. None at the end of the card.
    std::optional<int> lineAbove(const PageState& page) const;
    std::optional<int> lineBelow(const PageState& page) const;
    const WBDo* pressSoftKey(int position);  // null for the panel's own

private:
    CWebPanel* m_panel = nullptr;
    bool m_hasWarned = false;
    int m_arrows = CTitleLine::ARROWS_NONE;  // where the user can go from here
    CardLayout m_layout;
    PageKeys m_keys;
};
