// Draws a page on the panel of its application, and moves the selection.
#pragma once

#include "application/uimgr/services/pages/menuPage.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

class MenuView : private CInterfaceScrollPanel {
public:
    // In a call centre an agent's work state has the title line of the ordinary applications.
    using AgentTitle = StatusLineRecord (*)(bool withArrows);

    MenuView(int task, AgentTitle agentTitle);  // null: the page keeps its title there, too
    virtual ~MenuView();

    void startAnew();  // for another screen: its first row is selected, and no text is entered
    void show(MenuPage page);
    const MenuPage& page() const { return m_page; }
    CScrollPanel& panel() { return m_panel; }

    int selectedRow() const { return m_selected; }
    void selectRow(int row) { m_selected = row; }
    MenuAction selectedAction() const;  // none: the row does nothing, or there is none
    bool scroll(int key);               // false: no key that moves the selection
    bool selectBeside(int lineKey);     // false: no row stands there

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;
    void showCaptions();
    void showAgentTitle();

    CScrollPanel& m_panel;
    const AgentTitle m_agentTitle;
    MenuPage m_page;
    int m_selected = 0;
    bool m_isNew = true;
};
