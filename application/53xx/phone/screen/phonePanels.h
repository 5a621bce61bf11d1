// Puts a page on the panel for its view number, and a call on the top line.
#pragma once

#include "application/53xx/phone/screen/page.h"
#include "manager/graphics/screen/interfaceScrollPanel.h"

class CScrollPanel;

class PhonePanels : private CInterfaceScrollPanel {
public:
    virtual ~PhonePanels() = default;

    // Shows a page, unless it is equal to the page that was shown before. `comesToFront`: the phone has just got the
    // display, so an equal page is shown, too.
    void show(const Page& page, bool comesToFront);
    void show(const TopLineCall& call);     // all fields empty: the top line says nothing about a call
    CScrollPanel& panelOf(int viewNumber);  // a ViewNumber (phoneView.h)

private:
    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override;
    void showCaptions(CScrollPanel& panel) const;

    Page m_page;
    int m_topLineIcon = 0;
};
