#include "application/calllog/callLogViews.h"

#include <algorithm>

#include "application/53xx/phone/display/serverClock.h"
#include "application/calllog/callLogData.h"
#include "application/calllog/callLogDelegates.h"
#include "application/calllog/callLogLines.h"
#include "core/keys/keyCodes.h"
#include "manager/data/setting.h"

namespace {

constexpr struct {
    std::optional<CallKind> kind;
    int name;
} TABS[] = {
    {std::nullopt, TEXT_ALL_CALLS},
    {CallKind::missed, TEXT_MISSED},
    {CallKind::answered, TEXT_ANSWERED},
    {CallKind::outgoing, TEXT_OUTGOING},
};

CallLogEntries callsOf(std::optional<CallKind> kind) {
    CallLogEntries entries = isCallLogOn() ? CCallLogData::instance().calls() : CallLogEntries();
    std::erase_if(entries, [&](const CCallLogEntry& entry) { return kind && entry.kind != kind; });
    return entries;
}

}  // namespace

bool isCallLogOn() {
    constexpr int NO_APPLICATIONS = 0, ONLY_REDIAL = 2;
    const int applications = setting<eDATA_APPSTAT>();
    return setting<eDATA_LOGACTIVE>() == 1 && applications != NO_APPLICATIONS && applications != ONLY_REDIAL;
}

// --- Position ---

void CallLogViews::showList() {
    backToList();
    m_tab = m_line = m_selectedId = 0;
    m_panel.resetListKeys();
}

void CallLogViews::showRedials() {
    showList();
    m_view = LogView::redial;
}

void CallLogViews::backToList() {
    m_view = LogView::list;
    m_asksToClear = false;
}

std::optional<CallKind> CallLogViews::tabKind() const {
    return TABS[m_tab].kind;
}

// A user who has not selected an entry stays at the top, where new calls appear.
void CallLogViews::refreshEntries() {
    m_entries = m_view == LogView::redial ? CCallLogData::instance().redials() : callsOf(tabKind());
    const auto entry = std::ranges::find(m_entries, m_selectedId, &CCallLogEntry::id);
    if (entry != m_entries.end()) {
        m_line = static_cast<int>(entry - m_entries.begin());
        return;
    }
    if (showsOneEntry() || (m_entries.empty() && m_asksToClear))
        backToList();
    m_selectedId = 0;
    m_line = std::max(std::min<int>(m_line, std::ssize(m_entries) - 1), 0);
}

// --- Display ---

void CallLogViews::display() {
    refreshEntries();
    m_panel.show(page());
}

std::vector<CallLogViews::SoftKey> CallLogViews::softKeys() const {
    using enum Action;
    constexpr SoftKey CALL{SK_CALL, call}, DELETE{SK_DELETE, askDelete}, CANCEL{SK_CANCEL, back};
    if (m_view == LogView::redial)
        return {m_entries.empty() ? SoftKey() : CALL, {}, {}, {SK_BACK, leave}};
    if (m_entries.empty())
        return {};
    if (m_view == LogView::deletion)
        return {{SK_DELETE, remove}, {}, CANCEL};
    if (m_asksToClear)
        return {{SK_CLEAR_ALL, clear}, {}, CANCEL};
    const SoftKey contact =
        !selected().isPrivate && mayAddContact() ? SoftKey{SK_ADD_TO_CONTACTS, addContact} : SoftKey();
    if (m_view == LogView::detail)
        return {CALL, contact, DELETE, {SK_BACK, back}};
    return {CALL, {SK_DETAILS, details}, contact, CALL, DELETE, {SK_CLEAR_ALL, askClear}};
}

LogPage CallLogViews::page() const {
    const CallTime now = serverClock().now();
    LogPage page;
    switch (m_view) {
        case LogView::list:
            page = {m_view, TEXT_HISTORY, TABS[m_tab].name, NO_TEXT_ID, !m_asksToClear};
            if (m_asksToClear)
                page.prompt = page.agentTitle = PROMPT_PRESS_CLEAR_ALL_AGAIN_TO_CONFIRM;
            else if (!isCallLogOn())
                page.prompt = TEXT_THE_HISTORY_APPLICATION_IS_TURNED_OFF;
            break;
        case LogView::redial:
            page = {m_view, TEXT_PHONE, SK_REDIAL, PROMPT_SELECT_ENTRY_TO_REDIAL};
            break;
        case LogView::detail:
            page = {m_view, TEXT_HISTORY, SK_DETAILS, PROMPT_PRESS_BACK_TO_RETURN_TO_THE_LIST, m_entries.size() > 1};
            break;
        case LogView::deletion:
            page = {m_view, TEXT_HISTORY, TEXT_DELETE_ENTRY, PROMPT_PRESS_DELETE_AGAIN_TO_CONFIRM};
            page.agentTitle = page.prompt;
            break;
    }
    if (showsOneEntry()) {
        const auto lines =
            detailLines(selected(), now, m_view == LogView::detail ? DetailPage::reading : DetailPage::deletion);
        page.lineCount = static_cast<int>(lines.size());
        page.line = [lines](int line) { return lines[line]; };
    } else {
        const auto lineOf = m_view == LogView::redial ? redialLine : listLine;
        page.lineCount = static_cast<int>(m_entries.size());
        page.line = [lineOf, now, entries = m_entries](int line) { return lineOf(entries[line], now); };
        page.selectedLine = m_line;
    }
    for (const SoftKey& key : softKeys())
        page.softKeys.push_back(key.text);
    return page;
}

// --- Keys: they apply to what the display shows, even if the log has changed since ---

CallLogViews::Request CallLogViews::handleKey(int key) {
    const std::vector<SoftKey> keys = softKeys();
    if (keyClass(key) == KEY_CLASS_SOFT) {
        const int index = m_panel.pressSoftKey(keyIndex(key));
        return index >= 0 && index < std::ssize(keys) ? act(keys[index].action) : Request{Request::nothing};
    }
    if (keyClass(key) == KEY_CLASS_LINE) {
        const int line = m_panel.lineBeside(keyIndex(key));
        if (line < 0 || showsOneEntry() || m_asksToClear)
            return {Request::nothing};
        select(line);
        return act(Action::call);
    }
    switch (key) {
        case KEY_NavOk:
            return m_entries.empty() ? Request{Request::refused} : act(keys.front().action);
        case KEY_NavLeft:
        case KEY_NavRight:
            return moveSideways(key == KEY_NavLeft ? -1 : 1);
        case KEY_NavUp:
        case KEY_NavDown:
            return moveVertically(key == KEY_NavUp ? -1 : 1);
        case KEY_NavUpPage:
        case KEY_NavDownPage:
            return moveVertically(m_panel.linesOnScreen() * (key == KEY_NavUpPage ? -1 : 1));
    }
    return {Request::refused};
}

CallLogViews::Request CallLogViews::act(Action action) {
    switch (action) {
        case Action::none:
            return {Request::nothing};
        case Action::call:
            return {Request::call, selected()};
        case Action::addContact:
            return {Request::addContact, selected()};
        case Action::leave:
            return {Request::leave};
        case Action::details:
        case Action::askDelete:
            m_view = action == Action::details ? LogView::detail : LogView::deletion;
            return select(m_line);
        case Action::askClear:
            m_asksToClear = true;
            return {Request::moved};
        case Action::remove:
        case Action::clear:
        case Action::back:
            break;
    }
    backToList();
    return {action == Action::remove  ? Request::remove
            : action == Action::clear ? Request::clearTab
                                      : Request::moved,
            selected()};
}

CallLogViews::Request CallLogViews::select(int line) {
    m_line = line;
    m_selectedId = selected().id;
    return {Request::moved};
}

// On the page of one call, the key "left" leads to an older call.
CallLogViews::Request CallLogViews::moveSideways(int step) {
    const int count = static_cast<int>(m_entries.size());
    if (m_view == LogView::detail)
        return select((m_line - step + count) % count);
    if (m_view != LogView::list || m_asksToClear)
        return {Request::refused};
    m_tab = (m_tab + std::size(TABS) + step) % std::size(TABS);
    m_line = m_selectedId = 0;
    return {Request::moved};
}

CallLogViews::Request CallLogViews::moveVertically(int lines) {
    if (showsOneEntry()) {
        m_panel.turnPage(lines < 0);
        return {Request::nothing};
    }
    if (m_entries.empty() || m_asksToClear)
        return {Request::refused};
    return select(std::clamp<int>(m_line + lines, 0, std::ssize(m_entries) - 1));
}
