// Draws the pages of a menu on the panel of its application, and moves the selection.
#pragma once

#include "application/uimgr/services/pages/menuPage.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

class MenuView : private CInterfaceScrollPanel {
public:
    // In a call centre, the title line of most applications shows the agent's work state. A function of this type
    // creates that line, with the arrows for tabs if the page has any.
    using MakeAgentTitle = StatusLineRecord (*)(bool withArrows);

    // If `makeAgentTitle` is nullptr, pages show their own titles even in a call centre.
    MenuView(int task, MakeAgentTitle makeAgentTitle);
    virtual ~MenuView();

    void reset();  // call before showing another screen: selects the first row, and ends text entry
    void show(MenuPage page);
    const MenuPage& page() const { return m_page; }
    CScrollPanel& panel() { return m_panel; }

    int selectedRow() const { return m_selected; }  // from 0
    MenuAction selectedAction() const;              // returns nullptr if there is no selected row or it has no action
    // These take effect on the display with the next show(). Keys are key codes (keyCodes.h).
    void selectRow(int row) { m_selected = row; }
    bool scroll(int key);  // moves the selection; returns false if `key` does not scroll
    // Selects the row beside the key. Returns false if there is none or the page is read-only.
    bool selectBeside(int lineKey);

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;
    void showCaptions();
    void showAgentTitle();

    CScrollPanel& m_panel;
    const MakeAgentTitle m_makeAgentTitle;
    MenuPage m_page;
    int m_selected = 0;
    bool m_isNew = true;  // the next show() is for another screen
};
