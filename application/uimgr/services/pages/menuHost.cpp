#include "application/uimgr/services/pages/menuHost.h"

#include <algorithm>
#include <utility>

#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/keys/keyCodes.h"
#include "core/messages/to/application.h"

namespace {

// The parameter is a copy, since the action may replace the page that owns it.
void run(MenuAction action) {
    if (action)
        action();
}

}  // namespace

MenuHost::MenuHost(UiAppId application, std::span<const MenuScreenRow> rows, MenuView::MakeAgentTitle makeAgentTitle)
    : m_application(application), m_rows(rows), m_view(taskOfApplication(application), makeAgentTitle) {
    for (const MenuScreenRow& row : rows) {
        m_screens[row.id] = row.make();
        m_screens[row.id]->m_host = this;
    }
}

MenuScreen* MenuHost::screen(ScreenId id) const {
    const auto found = m_screens.find(id);
    return found == m_screens.end() ? nullptr : found->second.get();
}

void MenuHost::showScreen(ScreenId id) {
    while (!m_layers.empty())
        removeLayer();
    if (current())
        current()->close();
    m_current = id;
    m_view.reset();
    if (current())
        current()->open();
}

void MenuHost::openOnTop(std::unique_ptr<MenuScreen> screen) {
    screen->m_host = this;
    m_layers.push_back({std::move(screen), m_view.selectedRow()});
    m_view.reset();
    current()->open();
}

void MenuHost::removeLayer() {
    current()->close();
    m_view.reset();
    m_view.selectRow(m_layers.back().rowBelow);
    m_closedScreens.push_back(std::move(m_layers.back().screen));
    m_layers.pop_back();
}

void MenuHost::showParentScreen() {
    if (!m_layers.empty())
        return removeLayer();
    showScreen(std::ranges::find(m_rows, m_current, &MenuScreenRow::id)->parent);
}

void MenuHost::reloadSettings() {
    for (const auto& [id, screen] : m_screens)
        screen->reloadSettings();
}

void MenuHost::display() {
    if (!current())
        return;
    m_view.show(current()->buildLines());
    m_closedScreens.clear();
}

bool MenuHost::handle(const TaskMessage& message) {
    if (message.is(TEXT_MODE_WITHDRAWN) || message.is(WENT_OFF_HOOK))
        claimDialPad(false);
    else if (message.is(WENT_ON_HOOK))  // otherwise the next digits of the entry would be dialled
        claimDialPad(m_wantsDialPad);
    bool known = false;
    for (const auto& [id, screen] : m_screens)
        known |= screen->handle(message);
    for (size_t layer = 0; layer < m_layers.size(); ++layer)  // by index, since a screen may close others
        known |= m_layers[layer].screen->handle(message);
    return known;
}

void MenuHost::handleKey(int key) {
    if (!current())
        return;
    m_keyRefused = false;
    if (!current()->controlScreen(key))
        handleDefaultKey(key);
    if (m_keyRefused)
        playErrorTone();
    else
        playKeyClick();
}

void MenuHost::handleDefaultKey(int key) {
    if (key == KEY_NavOk) {
        actOnSelection();
    } else if (keyClass(key) == KEY_CLASS_SOFT) {
        run(m_view.page().keys.at(keyIndex(key)).act);
    } else if (keyClass(key) == KEY_CLASS_LINE && m_view.selectBeside(key)) {
        const MenuAction act = m_view.selectedAction();
        if (act)
            act();
        else
            current()->onSelection();
    } else if (m_view.scroll(key)) {
        current()->onSelection();
    }
}

void MenuHost::actOnSelection() {
    const MenuAction act = m_view.selectedAction();
    run(act ? act : m_view.page().confirm);
}

void MenuHost::holdDialPad(bool hold) {
    m_wantsDialPad = hold;
    claimDialPad(hold);
}

void MenuHost::claimDialPad(bool claim) {
    if (std::exchange(m_holdsDialPad, claim) != claim)
        requestTextMode(m_application, claim);
}
