// Draws a page on the panel of its view, and a call on the top line.
#pragma once

#include "application/53xx/phone/screen/page.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

class PhonePanels : private CInterfaceScrollPanel {
public:
    virtual ~PhonePanels() = default;

    // Draws only what differs from the previous page, or everything if the phone application has just gained the
    // display (`comesToFront`).
    void show(const Page& page, bool comesToFront);
    void show(const TopLineCall& call);
    CScrollPanel& panelOf(int viewNumber);  // a ViewNumber (phoneView.h)

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;
    void showCaptions(CScrollPanel& panel) const;

    Page m_page;
    int m_topLineIcon = 0;
};
