#include "application/uimgr/services/pages/menuView.h"

#include <algorithm>
#include <utility>

#include "core/keys/keyCodes.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"

MenuView::MenuView(int task, MakeAgentTitle makeAgentTitle)
    : m_panel(*CViewManager::getInstance()->getPanel(task, 0, 0)), m_makeAgentTitle(makeAgentTitle) {
    m_panel.setScrollInterface(this);
    CViewManager::getInstance()->setCurrentScrollPanel(task, 0, 0);
}

MenuView::~MenuView() {
    m_panel.setScrollInterface(nullptr);
}

void MenuView::reset() {
    m_selected = 0;
    m_isNew = true;
}

void MenuView::show(MenuPage page) {
    // The agent's work state takes the line of the prompt, so an otherwise empty page shows the prompt as its message.
    const bool hasAgentTitle = m_makeAgentTitle && displayState.callCentreMode() && !page.keepsTitle;
    if (hasAgentTitle && page.rowCount() == 0 && page.message.empty() && page.background == 0)
        page.message = page.prompt;
    const bool messageIsNew = m_isNew || page.message != m_page.message;
    m_page = std::move(page);
    const int count = m_page.rowCount();
    m_selected = std::clamp(m_selected, 0, std::max(0, count - 1));

    m_panel.suspendPaint();
    if (std::exchange(m_isNew, false))
        m_panel.clear();
    if (hasAgentTitle)
        showAgentTitle();
    else
        showCaptions();
    std::array<D_SOFTKEY, 4> labels;
    std::ranges::transform(m_page.keys, labels.begin(), &MenuKey::label);
    if (m_panel.isEditMode() == CPanel::EDIT_OFF)
        m_panel.setSoftKeys(labels.data(), static_cast<int>(labels.size()));
    m_panel.setChild(m_page.background, false);
    m_panel.setHighlightMode(!m_page.readOnly);
    if (messageIsNew || m_page.message.empty())
        m_panel.setNumOfLines(count, LINE_TEXT, false);
    if (messageIsNew && !m_page.message.empty())
        m_panel.setMessageText(m_page.message.c_str());
    m_panel.selectLine(m_selected, false);
    m_panel.resumePaint(true);
}

// The order matters, since the prompt covers title and subtitle.
void MenuView::showCaptions() {
    m_panel.setTitleMLS(m_page.title, false);
    m_panel.setPrompt(m_page.prompt.c_str(), ALIGN_LEFT, false);
    m_panel.setSubTitle(m_page.subTitle.c_str(), false);
    if (m_panel.isEditMode() == CPanel::EDIT_OFF)
        m_panel.setTitleIcon(m_page.hasTabs);
}

void MenuView::showAgentTitle() {
    m_panel.setTitleLineData(m_makeAgentTitle(m_page.hasTabs));
    m_panel.getTitleLine()->repaint();
}

std::optional<StatusLineRecord> MenuView::cbLineUpdate(int, int, int line) {
    return line < m_page.rowCount() ? std::optional(m_page.row(line).line) : std::nullopt;
}

MenuAction MenuView::selectedAction() const {
    return m_selected < m_page.rowCount() ? m_page.row(m_selected).act : nullptr;
}

bool MenuView::scroll(int key) {
    if ((key == KEY_NavUp || key == KEY_NavDown) && !m_page.readOnly)
        m_panel.scroll(key == KEY_NavUp ? CScrollPanel::SCROLL_UP : CScrollPanel::SCROLL_DOWN, 1, false);
    else if (key == KEY_NavUp || key == KEY_NavUpPage)
        m_panel.pageUp(false);
    else if (key == KEY_NavDown || key == KEY_NavDownPage)
        m_panel.pageDown(false);
    else
        return false;
    m_selected = m_panel.getSelectedLine();
    return true;
}

// Small displays have a key on each side of a row.
bool MenuView::selectBeside(int lineKey) {
    const int row = m_panel.getFirstVisibleLine() + keyIndex(lineKey) % m_panel.getScreenLineCount();
    if (m_page.readOnly || row >= m_page.rowCount())
        return false;
    m_selected = row;
    return true;
}
