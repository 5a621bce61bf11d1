// The panel of the idle screen. It shows a picture, and has no lines.
#pragma once

#include "manager/graphics/panel/panel.h"

class CIdlePanel : public CPanel {
public:
    CIdlePanel(int viewIndex, int panelId, const DisplayLayout& layout);

    void repaint() override;
    void start() override { CWidget::start(); }
    void stop() override { CWidget::stop(); }

protected:
    void draw() override;
};
