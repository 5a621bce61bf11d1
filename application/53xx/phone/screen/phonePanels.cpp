#include "application/53xx/phone/screen/phonePanels.h"

#include <tuple>
#include <utility>

#include "application/53xx/phone/screen/phoneView.h"
#include "core/messages/taskNumbers.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/topLine.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

struct PanelAddress {
    int view;
    int panelId;
};

PanelAddress addressOf(int viewNumber) {
    switch (viewNumber) {
        case VIEW_CONFERENCE:
            return {1, 0};
        case VIEW_FORWARDING:
            return {2, 0};
        case VIEW_NATIVE:
            return {3, 0};
        case VIEW_LOG_OUT:
            return {5, viewNumber};
        default:
            return {0, viewNumber};
    }
}

auto captionsOf(const Page& page) {
    return std::tie(page.title, page.subTitle, page.prompt, page.agentTitle);
}

}  // namespace

CScrollPanel& PhonePanels::panelOf(int viewNumber) {
    const auto [view, panelId] = addressOf(viewNumber);
    CScrollPanel& panel = *CViewManager::getInstance()->getPanel(TASK_PHONE, view, panelId);
    panel.setScrollInterface(this);
    return panel;
}

std::optional<StatusLineRecord> PhonePanels::cbLineUpdate(int, int, int line) {
    const auto row = m_page.rows.find(line);
    return row == m_page.rows.end() ? std::nullopt : std::optional(row->second);
}

void PhonePanels::show(const Page& page, bool comesToFront) {
    if (!comesToFront && page == m_page)
        return;
    const Page previous = std::exchange(m_page, page);
    const bool isNewPanel = comesToFront || page.viewNumber != previous.viewNumber;
    CScrollPanel& panel = panelOf(page.viewNumber);
    if (isNewPanel || captionsOf(page) != captionsOf(previous))
        showCaptions(panel);
    if (page.infoLine && (isNewPanel || page.infoLine != previous.infoLine))
        panel.setPromptLineData(*page.infoLine);
    panel.setSoftKeys(page.softKeys.data(), static_cast<int>(page.softKeys.size()));
    panel.setNumOfLines(page.lineCount, LINE_TEXT, false);
    for (const auto& [line, row] : page.rows)
        panel.InvalidateLine(line, false);
    panel.selectAppLine(page.selectedLine, page.firstLine);
    if (!page.message.empty())
        panel.setMessageText(page.message.c_str());
    if (!isNewPanel)
        return;
    CViewManager::getInstance()->setCurrentScrollPanel(TASK_PHONE, panel.getViewIndex(), panel.getPanelId());
    CViewManager::getInstance()->showScreen(TASK_PHONE);
}

// The order matters: a prompt replaces title and sub-title.
void PhonePanels::showCaptions(CScrollPanel& panel) const {
    DisplayLock lock;
    if (m_page.agentTitle) {
        panel.setTitleLineData(*m_page.agentTitle);
    } else {
        panel.setTitle(m_page.title.empty() ? nullptr : m_page.title.c_str(), false);
        panel.setPrompt(m_page.prompt.c_str(), ALIGN_LEFT, false);
        panel.setSubTitle(m_page.subTitle.c_str(), false);
    }
    panel.getTitleLine()->repaint();
}

void PhonePanels::show(const TopLineCall& call) {
    CTopLine& topLine = *CViewManager::getInstance()->getTopLine();
    DisplayLock lock;
    topLine.setCallIndicator(call.icon, std::exchange(m_topLineIcon, call.icon) != call.icon);
    topLine.setInfoText(call.caller.c_str());
    topLine.setTimerText(call.timer.c_str());
}
