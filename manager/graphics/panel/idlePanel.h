// The panel of an idle screen. It shows a picture, but is empty on a medium display. Nothing in the phone uses it.
#pragma once

#include "manager/graphics/panel/panel.h"

class CIdlePanel : public CPanel {
public:
    // viewIndex and panelId are the numbers by which the view manager finds the panel (viewManager.h).
    CIdlePanel(int viewIndex, int panelId, const DisplayLayout& layout);

    void repaint() override;
    void start() override { CWidget::start(); }
    void stop() override { CWidget::stop(); }

protected:
    void draw() override;
};
