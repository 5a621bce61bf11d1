// Puts a page on the panels of the phone application, one for each view number, and a call on the top line.
#pragma once

#include "application/53xx/phone/screen/page.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

class PhonePanels : private CInterfaceScrollPanel {
public:
    virtual ~PhonePanels() = default;

    void show(const Page& page, bool comesToFront);  // does nothing when it shows already
    void show(const TopLineCall& call);
    CScrollPanel& panelOf(int viewNumber);

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;
    void showCaptions(CScrollPanel& panel) const;

    Page m_page;
    int m_topLineIcon = 0;
};
