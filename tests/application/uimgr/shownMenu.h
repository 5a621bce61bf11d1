// A fixture for menu screens: shows a menu on a display and presses keys.
#pragma once

#include <gtest/gtest.h>

#include "application/uimgr/services/pages/menuHost.h"
#include "manager/graphics/screen/viewManager.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

class ShownMenu : public testing::Test {
protected:
    explicit ShownMenu(std::span<const MenuScreenRow> screens) : menu(UIAPP_CRAFT, screens) {
        setPhoneRoot(root.path());
    }

    void show(ScreenId screen) {
        menu.showScreen(screen);
        menu.display();
        CViewManager::getInstance()->showScreen(TASK_CRAFT);
    }
    void press(std::initializer_list<int> keys) {
        for (const int key : keys) {
            // The page is brought up to date after each key, so the next key acts on what the user
            // would see.
            menu.handleKey(key);
            menu.display();
        }
    }

    const TemporaryRoot root;
    DisplayPicture display{MODELTYPE5341};
    // Members are destroyed in reverse order, so the views are reset after the menu has gone and
    // while the display still exists. Keep this between the two.
    const struct Panels {
        ~Panels() { CViewManager::getInstance()->reset(); }
    } panels;
    MenuHost menu;
};
