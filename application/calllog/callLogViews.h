// Where the user is in the call log: which view, which tab, which entry. The page follows from that and the lists, so
// entries may come and go at any time. It changes no list: what a key asks for beyond moving, it answers.
#pragma once

#include "application/calllog/callLogEntry.h"
#include "application/calllog/callLogPanel.h"

bool isCallLogOn();

class CallLogViews {
public:
    struct Request {
        enum { nothing, moved, refused, call, addContact, remove, clearTab, leave } what;
        CCallLogEntry entry{};
    };
    Request handleKey(int key);

    void showList();  // all calls, from the top
    void showRedials();
    void backToList();
    LogView view() const { return m_view; }
    std::optional<CallKind> tabKind() const;

    void display();

private:
    enum class Action { none, call, details, addContact, askDelete, remove, askClear, clear, back, leave };
    struct SoftKey {
        int text = NO_TEXT_ID;
        Action action = Action::none;
    };

    void followLists();
    const CCallLogEntry& selected() const { return m_entries[m_line]; }
    bool showsOneEntry() const { return m_view == LogView::detail || m_view == LogView::deletion; }
    std::vector<SoftKey> softKeys() const;
    LogPage page() const;

    Request act(Action action);
    Request select(int line);
    Request moveSideways(int step);
    Request moveVertically(int lines);

    CallLogPanel m_panel;
    LogView m_view = LogView::list;
    size_t m_tab = 0;
    bool m_asksToClear = false;
    CallLogEntries m_entries;  // of the tab, as last shown
    int m_line = 0;
    uint32_t m_selectedId = 0;  // 0: whatever stands in that line
};
