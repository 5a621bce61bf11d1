// Draws the pages of a menu on the panel of its application, and moves the selection.
#pragma once

#include "application/uimgr/services/pages/menuPage.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

class MenuView : private CInterfaceScrollPanel {
public:
    // In a call centre, the title line of most applications shows the work state of the agent. This function makes that
    // line, with or without the arrows of a page that has tabs.
    using AgentTitle = StatusLineRecord (*)(bool withArrows);

    // Without `agentTitle`, pages show their own titles in a call centre, too.
    MenuView(int task, AgentTitle agentTitle);
    virtual ~MenuView();

    void reset();  // call it before another screen is shown: selects the first row, and ends text entry
    void show(MenuPage page);
    const MenuPage& page() const { return m_page; }
    CScrollPanel& panel() { return m_panel; }

    int selectedRow() const { return m_selected; }  // from 0
    MenuAction selectedAction() const;              // null: the selected row does nothing, or the page has no rows
    // The display follows these at the next show(). Keys are key codes (keyCodes.h).
    void selectRow(int row) { m_selected = row; }
    bool scroll(int key);            // moves the selection; false: `key` does not scroll
    bool selectBeside(int lineKey);  // selects the row beside the key. False: there is none, or the page is read-only

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;
    void showCaptions();
    void showAgentTitle();

    CScrollPanel& m_panel;
    const AgentTitle m_agentTitle;
    MenuPage m_page;
    int m_selected = 0;
    bool m_isNew = true;  // another screen than before is drawn next
};
