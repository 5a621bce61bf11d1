// The panel of an idle screen. It shows a picture, but is empty on a medium display. Currently unused.
#pragma once

#include "manager/graphics/panel/panel.h"

class CIdlePanel : public CPanel {
public:
    // `viewIndex` and `panelId` identify the panel in the view manager (viewManager.h).
    CIdlePanel(int viewIndex, int panelId, const DisplayLayout& layout);

    void repaint() override;
    void start() override { CWidget::start(); }
    void stop() override { CWidget::stop(); }

protected:
    void draw() override;
};
