// The menu of one application: owns its screens, knows which one shows, and hands it keys and messages.
#pragma once

#include <map>
#include <memory>
#include <span>

#include "application/uimgr/services/pages/menuScreen.h"
#include "application/uimgr/services/pages/menuView.h"

struct MenuScreenRow {
    ScreenId id;
    ScreenId parent;  // where it leads back to
    std::unique_ptr<MenuScreen> (*make)();
};

class MenuHost {
public:
    // The rows live as long as the host.
    MenuHost(int task, std::span<const MenuScreenRow> rows, MenuView::AgentTitle agentTitle = nullptr);

    bool take(const TaskMessage& message);  // tells every screen; false: none knows it
    void takeKey(int key);
    void reloadSettings();
    void display();

    MenuScreen* screen(ScreenId id) const;  // null for one that this phone lacks
    MenuScreen* current() const { return screen(m_current); }
    ScreenId currentId() const { return m_current; }
    void showScreen(ScreenId id);  // without one, none shows
    void showParentScreen();
    MenuView& view() { return m_view; }
    void actOnSelection();
    void refuseKey() { m_refused = true; }

private:
    void workUsualKey(int key);

    const std::span<const MenuScreenRow> m_rows;
    MenuView m_view;
    std::map<ScreenId, std::unique_ptr<MenuScreen>> m_screens;
    ScreenId m_current;
    bool m_refused = false;
};
