#include "application/uimgr/services/pages/menuScreen.h"

#include "application/uimgr/services/pages/menuHost.h"
#include "core/keys/keyCodes.h"

bool MenuScreen::isCurrent() const {
    return m_host->current() == this;
}

bool MenuScreen::exists(ScreenId screen) const {
    return m_host->screen(screen) != nullptr;
}

void MenuScreen::showScreen(ScreenId screen) {
    m_host->showScreen(screen);
}

void MenuScreen::showParentScreen() {
    m_host->showParentScreen();
}

MenuAction MenuScreen::opens(ScreenId screen) {
    return [this, screen] { showScreen(screen); };
}

MenuAction MenuScreen::goesBack() {
    return [this] { showParentScreen(); };
}

void MenuScreen::openOnTop(std::unique_ptr<MenuScreen> screen) {
    m_host->openOnTop(std::move(screen));
}

void MenuScreen::turnPage() {
    m_host->view().reset();
}

bool MenuScreen::switchTab(int key, int& tab, int count) {
    if (key != KEY_NavLeft && key != KEY_NavRight)
        return false;
    tab = (tab + (key == KEY_NavRight ? 1 : count - 1)) % count;
    turnPage();
    return true;
}

int MenuScreen::selectedRow() const {
    return m_host->view().selectedRow();
}

void MenuScreen::selectRow(int row) {
    m_host->view().selectRow(row);
}

MenuAction MenuScreen::changesSelected() {
    return [this] { m_host->actOnSelection(); };
}

void MenuScreen::refuseKey() {
    m_host->refuseKey();
}

CScrollPanel& MenuScreen::panel() {
    return m_host->view().panel();
}

void MenuScreen::holdDialPad(bool hold) {
    m_host->holdDialPad(hold);
}
