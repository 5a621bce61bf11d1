// Keeps which view, tab and entry of the call log the user looks at, and shows them. Calls may be logged or removed at
// any time: the user stays at the same entry. This class changes no calls; handleKey() returns what the user wants
// done.
#pragma once

#include "application/calllog/callLogEntry.h"
#include "application/calllog/callLogPanel.h"

bool isCallLogOn();  // false: the administrator or the user has switched the call log off

class CallLogViews {
public:
    // What the caller has to do. Afterwards it calls display(), except for `nothing` and `refused`.
    struct Request {
        enum {
            nothing,     // the key needs nothing more
            moved,       // the user has gone to another page or entry: only display() is needed
            refused,     // the key has no meaning here: sound the error tone
            call,        // dial the number of `entry`
            addContact,  // with the name and number of `entry`
            remove,      // delete `entry`
            clearTab,    // remove all calls of tabKind()
            leave,       // go back to the phone screen
        } what;
        CCallLogEntry entry{};
    };
    Request handleKey(int key);

    // These two only choose what display() shows.
    void showList();  // all calls, from the newest on
    void showRedials();
    LogView view() const { return m_view; }
    std::optional<CallKind> tabKind() const;  // none: the tab with all calls

    void display();

private:
    enum class Action { none, call, details, addContact, askDelete, remove, askClear, clear, back, leave };
    struct SoftKey {
        int text = NO_TEXT_ID;
        Action action = Action::none;
    };

    void backToList();  // to the tab and entry where the user was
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
    uint32_t m_selectedId = 0;  // the entry that the user has chosen; 0: none, and m_line stays when calls are added
};
