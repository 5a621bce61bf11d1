// The panel of the idle screen. It shows a picture, and has no lines.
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
