#include "application/options/optScreen.h"

#include "application/options/optionsApp.h"

bool COptScreen::isCurrent() const {
    return m_app->current() == this;
}

bool COptScreen::exists(OptionScreenId screen) const {
    return m_app->screen(screen) != nullptr;
}

void COptScreen::showScreen(OptionScreenId screen) {
    m_app->showScreen(screen);
}

void COptScreen::showParentScreen() {
    m_app->showParentScreen();
}

OptionAction COptScreen::opens(OptionScreenId screen) {
    return [this, screen] { showScreen(screen); };
}

OptionAction COptScreen::goesBack() {
    return [this] { showParentScreen(); };
}

void COptScreen::turnPage() {
    m_app->view().startAnew();
}

int COptScreen::selectedRow() const {
    return m_app->view().selectedRow();
}

void COptScreen::selectRow(int row) {
    m_app->view().selectRow(row);
}

OptionAction COptScreen::changesSelected() {
    return [this] { m_app->actOnSelection(); };
}

void COptScreen::refuseKey() {
    m_app->refuseKey();
}

CScrollPanel& COptScreen::panel() {
    return m_app->view().panel();
}
