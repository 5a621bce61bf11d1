#include "application/craft/craftTask.h"

#include <optional>

#include "application/craft/craftMenu.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/log/eventLog.h"
#include "core/messages/inbox.h"
#include "core/messages/to/craft.h"
#include "core/messages/to/phone.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

class CraftApp {
public:
    bool handle(const TaskMessage& message) {
        const bool known = m_menu.handle(message) | handleOwnMessage(message);
        m_menu.display();
        return known;
    }

private:
    bool handleOwnMessage(const TaskMessage& message) {
        if (const auto key = message.get(KEY_PRESSED))
            m_menu.handleKey(key->keyCode);
        else if (const auto focus = message.get(FOCUS_SET))
            onFocusChanged(*focus);
        else if (message.is(TEXT_MODE_WITHDRAWN))
            acknowledgeTextMode();
        else if (message.is(CHOOSE_WHOLE_CRAFT_MENU))
            m_startScreen = CraftScreenId::mainMenu;
        else if (message.is(CHOOSE_VPN_PROCEDURE))
            m_startScreen = CraftScreenId::vpn;
        else
            return message.is(TEXT_MODE_REPLY) || message.is(KEY_RELEASED) || message.is(MODULES_CHANGED);
        return true;
    }

    // If the menu loses the focus temporarily, the same screen is shown again afterwards.
    void onFocusChanged(const FocusSetMsg& focus) {
        if (focus.gained) {
            if (!m_menu.current())
                m_menu.showScreen(m_startScreen);
            m_menu.display();
            CViewManager::getInstance()->showScreen(TASK_CRAFT);
        } else if (!focus.pending) {
            m_menu.showScreen(CraftScreenId::none);
        }
        acknowledgeFocus(focus);
    }

    CraftScreenId m_startScreen = CraftScreenId::mainMenu;  // depends on the code typed
    MenuHost m_menu{UIAPP_CRAFT, craftScreens()};
};

}  // namespace

int tCraft() {
    std::optional<CraftApp> craft;
    return Inbox(TASK_CRAFT)
        .serve({.initialise = [&] { craft.emplace(); },
                .handle = [&](const TaskMessage& message) { return craft->handle(message); },
                .requiresInit = true});
}
