// A state machine whose states and events are strings. Add states and transitions, and then pass the events to
// ProcessEvent(). Not thread-safe.
//
// If several transitions match an event, the one that was added last is used, even if it is for ANY_STATE. Names of
// states and events may have at most 39 characters: longer ones are truncated when they are added, and are then not
// found by their full name.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "core/offered/state/stateMachineLog.h"

class CStateMachine {
public:
    // `argument` is the one passed to ProcessEvent(), or 0 when the machine starts or stops.
    using Action = std::function<void(int argument)>;

    static constexpr std::string_view ANY_STATE = "_*";      // for `from` of a transition
    static constexpr std::string_view HISTORY = "_History";  // for `to` of a transition: PreviousStateName()

    // `logLines` is the number of lines that the log keeps, at most 200. The log is disabled until SetLogLevel().
    CStateMachine(std::string name, int logLines) : m_log(std::move(name), logLines) {}
    CStateMachine(const CStateMachine&) = delete;
    CStateMachine& operator=(const CStateMachine&) = delete;

    void AddState(std::string_view name, Action onEntry = {}, Action onExit = {});
    void AddTransition(std::string_view from, std::string_view to, std::string_view event, Action action = {});

    void SetInitialState(std::string_view name);  // the state must have been added
    void StartStateMachine();                     // enters the initial state; no effect without one
    void StopStateMachine();                      // leaves the current state

    // Handles an event. Returns 0 after a transition, or -1 if the machine is stopped, no transition matches, or the
    // new state does not exist.
    //
    // Calls the old state's onExit, the transition's action, and the new state's onEntry, in this order. The new state
    // is already the current one during all three. If onExit or the action calls SetState, the onEntry of that state is
    // called instead. A transition to the current state only calls the action. `log` adds the event to the log.
    int ProcessEvent(std::string_view event, int argument = 0, bool log = false);

    // Changes the state without calling any action, and keeps PreviousStateName(). Also starts a stopped machine.
    // Returns false if there is no such state.
    bool SetState(std::string_view name);
    bool IsInState(std::string_view name) const { return CurrentStateName() == name; }
    std::string_view CurrentStateName() const { return nameOf(m_current); }  // empty when stopped
    std::string_view PreviousStateName() const { return nameOf(m_previous); }

    void Log(const char* format, ...) __attribute__((format(printf, 2, 3)));
    void DumpLog() const { m_log.dump(); }
    void ClearLog() { m_log.clear(); }
    void SetLogLevel(int level) { m_log.setLevel(level); }  // a StateMachineLog::Level

private:
    struct State {
        std::string name;
        Action onEntry;
        Action onExit;
    };
    struct Transition {
        std::string from;
        std::string to;
        std::string event;
        Action action;
    };

    static std::string_view nameOf(const State* state) { return state ? std::string_view(state->name) : ""; }
    const State* findState(std::string_view name) const;
    const Transition* findTransition(std::string_view event) const;

    // Both have the newest element first. Deques, since pointers to their elements stay valid.
    std::deque<State> m_states;
    std::deque<Transition> m_transitions;
    const State* m_initial = nullptr;
    const State* m_previous = nullptr;
    const State* m_current = nullptr;
    StateMachineLog m_log;
};
