#include "application/calllog/callLogPanel.h"

#include "application/53xx/phone/screen/phoneScreen.h"
#include "core/messages/taskNumbers.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

CScrollPanel& panelOf(LogView view) {
    return *CViewManager::getInstance()->getPanel(TASK_CALLLOG, static_cast<int>(view), 0);
}

std::vector<D_SOFTKEY> softKeysOf(const std::vector<int>& texts) {
    std::vector<D_SOFTKEY> keys;
    for (const int text : texts)
        keys.push_back({.nType = text == NO_TEXT_ID ? SOFTKEY_NONE : SOFTKEY_TEXT_ID, .labelId = text});
    return keys;
}

}  // namespace

CallLogPanel::~CallLogPanel() {
    for (const LogView view : {LogView::list, LogView::detail, LogView::redial, LogView::deletion})
        panelOf(view).setScrollInterface(nullptr);
}

CScrollPanel& CallLogPanel::panel() const {
    return panelOf(m_page.view);
}

void CallLogPanel::show(LogPage page) {
    m_page = std::move(page);
    CScrollPanel& shown = panel();
    shown.setScrollInterface(this);
    shown.suspendPaint();
    showCaptions(shown);
    const std::vector<D_SOFTKEY> keys = softKeysOf(m_page.softKeys);
    shown.setSoftKeys(keys.data(), static_cast<int>(keys.size()));
    shown.setNumOfLines(m_page.lineCount, LINE_TEXT, false);
    shown.invalidateScreen();
    shown.setHighlightMode(m_page.selectedLine >= 0);
    shown.selectLine(m_page.selectedLine, false);
    shown.resumePaint(true);
    CViewManager::getInstance()->setCurrentScrollPanel(TASK_CALLLOG, shown.getViewIndex(), 0);
    CViewManager::getInstance()->showScreen(TASK_CALLLOG);
}

void CallLogPanel::resetListKeys() {
    panelOf(LogView::list).getSoftkeyPanel()->deleteSoftKeys();
}

void CallLogPanel::showCaptions(CScrollPanel& shown) const {
    if (displayState.callCentreMode())
        return shown.setTitleLineData(CPhoneScreen::GetInstance().agentTitle(m_page.arrows, m_page.agentTitle));
    shown.setTitleMLS(m_page.title);
    shown.setPromptMLS(m_page.prompt);
    shown.setSubTitleMLS(m_page.subTitle);
    shown.setTitleIcon(m_page.arrows ? CTitleLine::ARROWS_BOTH_WAYS : CTitleLine::ARROWS_NONE, 0, 0);
}

std::optional<StatusLineRecord> CallLogPanel::cbLineUpdate(int, int, int line) {
    return line >= 0 && line < m_page.lineCount ? std::optional(m_page.line(line)) : std::nullopt;
}

int CallLogPanel::pressSoftKey(int position) {
    int index = -1;
    panel().handleKey(position, &index);
    return index;
}

int CallLogPanel::lineBeside(int lineKey) const {
    const int line = panel().getFirstVisibleLine() + lineKey % linesOnScreen();
    return line < m_page.lineCount ? line : -1;
}

int CallLogPanel::linesOnScreen() const {
    return panel().getScreenLineCount();
}

void CallLogPanel::turnPage(bool up) {
    if (up)
        panel().pageUp(true);
    else
        panel().pageDown(true);
}
