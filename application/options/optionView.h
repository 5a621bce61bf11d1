// Draws a page of the options on their panel, and moves the selection.
#pragma once

#include "application/options/optionPage.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

class OptionView : private CInterfaceScrollPanel {
public:
    OptionView();
    virtual ~OptionView();

    void startAnew();  // for another screen: its first row is selected, and no text is entered
    void show(OptionPage page);
    const OptionPage& page() const { return m_page; }
    CScrollPanel& panel() { return m_panel; }

    int selectedRow() const { return m_selected; }
    void selectRow(int row) { m_selected = row; }
    bool scroll(int key);            // false: no key that moves the selection
    bool selectBeside(int lineKey);  // false: no row stands there

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;
    void showCaptions();
    void showAgentTitle();

    CScrollPanel& m_panel;
    OptionPage m_page;
    int m_selected = 0;
    bool m_isNew = true;
};
