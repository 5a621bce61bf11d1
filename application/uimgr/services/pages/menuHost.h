// The menu of one application: owns its screens, knows which one shows, and hands it keys and messages.
#pragma once

#include <map>
#include <memory>
#include <span>

#include "application/uimgr/services/pages/menuScreen.h"
#include "application/uimgr/services/pages/menuView.h"
#include "core/messages/applicationIds.h"

struct MenuScreenRow {
    ScreenId id;
    ScreenId parent;  // where it leads back to
    std::unique_ptr<MenuScreen> (*make)();
};

class MenuHost {
public:
    // The rows live as long as the host.
    MenuHost(UiAppId application, std::span<const MenuScreenRow> rows, MenuView::AgentTitle agentTitle = nullptr);

    bool take(const TaskMessage& message);  // tells every screen; false: none knows it
    void takeKey(int key);
    void reloadSettings();
    void display();

    MenuScreen* screen(ScreenId id) const;  // null for one that this phone lacks
    MenuScreen* current() const { return m_over.empty() ? screen(m_current) : m_over.back().screen.get(); }
    ScreenId currentId() const { return m_current; }
    void showScreen(ScreenId id);  // and none that lies over another; without an id, none at all
    void layOver(std::unique_ptr<MenuScreen> screen);
    void showParentScreen();
    MenuView& view() { return m_view; }
    void actOnSelection();
    void refuseKey() { m_refused = true; }
    void holdDialPad(bool hold);  // for an editor, which lends it to calls

private:
    struct Layer {
        std::unique_ptr<MenuScreen> screen;
        int rowBelow;  // that was selected
    };

    void takeDialPad(bool take);
    void removeLayer();
    void workUsualKey(int key);

    const UiAppId m_application;
    const std::span<const MenuScreenRow> m_rows;
    MenuView m_view;
    std::map<ScreenId, std::unique_ptr<MenuScreen>> m_screens;
    ScreenId m_current;
    std::vector<Layer> m_over;                         // the current screen, the last one on top
    std::vector<std::unique_ptr<MenuScreen>> m_ended;  // the page may still be theirs
    bool m_refused = false;
    bool m_wantsDialPad = false;  // an editor is open
    bool m_holdsDialPad = false;
};
