// The views of the call log. Keeps track of the user's view, tab and entry, and stays at the same entry while calls are
// logged or removed. This class does not change the log: handleKey() returns what the user has requested.
#pragma once

#include "application/calllog/callLogEntry.h"
#include "application/calllog/callLogPanel.h"

bool isCallLogOn();  // returns false if the administrator or the user has switched the call log off

class CallLogViews {
public:
    // What the caller has to do. It must call display() afterwards, except for `nothing` and `refused`.
    struct Request {
        enum Type {
            nothing,     // the key has been handled
            moved,       // the user has moved to another page or entry: only display() is needed
            refused,     // the key has no function here: play the error tone
            call,        // dial the number of `entry`
            addContact,  // with the name and number of `entry`
            remove,      // delete `entry`
            clearTab,    // remove all calls of tabKind()
            leave,       // return to the phone screen
        } type;
        CCallLogEntry entry{};
    };
    Request handleKey(int key);

    // These two only select what display() shows.
    void showList();  // all calls, starting with the newest
    void showRedials();
    LogView view() const { return m_view; }
    std::optional<CallKind> tabKind() const;  // std::nullopt for the tab with all calls

    void display();

private:
    enum class Action { none, call, details, addContact, askDelete, remove, askClear, clear, back, leave };
    struct SoftKey {
        int text = NO_TEXT_ID;
        Action action = Action::none;
    };

    void backToList();  // returns to the previous tab and entry
    void refreshEntries();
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
    CallLogEntries m_entries;  // those of the tab, as last shown
    int m_line = 0;
    // The entry that the user has selected. 0 if there is none: m_line then stays when calls are added.
    uint32_t m_selectedId = 0;
};
