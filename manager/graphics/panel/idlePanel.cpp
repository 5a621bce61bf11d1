#include "manager/graphics/panel/idlePanel.h"

CIdlePanel::CIdlePanel(int viewIndex, int panelId, const DisplayLayout& layout) : CPanel(viewIndex, panelId, layout) {
    m_name = "CIdlePanel";
    m_pTitleLine->setVisible(false);
    m_pSoftkeyPanel->setVisible(false);
}

void CIdlePanel::repaint() {
    DisplayLock lock;
    if (m_running)
        CPanel::repaint();
}

void CIdlePanel::draw() {
    CPanel::draw();
    if (m_layout.kind != DisplayLayout::medium)
        m_surface->DrawImage("res://stored/idle.jpg", 0, 0);
}
