#include "application/uimgr/services/pages/menuHost.h"

#include <algorithm>

#include "application/uimgr/services/alertTones.h"
#include "core/keys/keyCodes.h"

namespace {

// It may replace the page that holds it.
void run(MenuAction action) {
    if (action)
        action();
}

}  // namespace

MenuHost::MenuHost(int task, std::span<const MenuScreenRow> rows, MenuView::AgentTitle agentTitle)
    : m_rows(rows), m_view(task, agentTitle) {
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
    if (current())
        current()->close();
    m_current = id;
    m_view.startAnew();
    if (current())
        current()->open();
}

void MenuHost::showParentScreen() {
    showScreen(std::ranges::find(m_rows, m_current, &MenuScreenRow::id)->parent);
}

void MenuHost::reloadSettings() {
    for (const auto& [id, screen] : m_screens)
        screen->reloadSettings();
}

void MenuHost::display() {
    if (current())
        m_view.show(current()->buildLines());
}

bool MenuHost::take(const TaskMessage& message) {
    bool known = false;
    for (const auto& [id, screen] : m_screens)
        known |= screen->take(message);
    return known;
}

void MenuHost::takeKey(int key) {
    if (!current())
        return;
    m_refused = false;
    if (!current()->controlScreen(key))
        workUsualKey(key);
    m_refused ? playErrorTone() : playKeyClick();
}

void MenuHost::workUsualKey(int key) {
    if (key == KEY_NavOk) {
        actOnSelection();
    } else if (keyClass(key) == KEY_CLASS_SOFT) {
        run(m_view.page().keys.at(keyIndex(key)).act);
    } else if (keyClass(key) == KEY_CLASS_LINE && m_view.selectBeside(key)) {
        const MenuAction act = m_view.page().rows[m_view.selectedRow()].act;
        act ? act() : current()->onSelection();
    } else if (m_view.scroll(key)) {
        current()->onSelection();
    }
}

void MenuHost::actOnSelection() {
    const MenuPage& page = m_view.page();
    const bool rowActs = m_view.selectedRow() < std::ssize(page.rows) && page.rows[m_view.selectedRow()].act;
    run(rowActs ? page.rows[m_view.selectedRow()].act : page.confirm);
}
