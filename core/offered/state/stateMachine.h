// A state machine whose states and events are texts. Add states and transitions, then hand it the events. Only one task
// may use it.
//
// If several transitions fit an event, the one that was added last is taken, even if it is for ANY_STATE. Give names
// and events at most 39 characters: longer ones are cut when they are added, and are not found by their whole text.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "core/offered/state/stateMachineLog.h"

class CStateMachine {
public:
    // `argument` is that of the event. It is 0 when the machine starts or stops.
    using Action = std::function<void(int argument)>;

    static constexpr std::string_view ANY_STATE = "_*";      // for `from` of a transition
    static constexpr std::string_view HISTORY = "_History";  // for `to` of a transition: PreviousStateName()

    // logLines: how many lines the log keeps, at most 200. The log is off until SetLogLevel.
    CStateMachine(std::string name, int logLines) : m_log(std::move(name), logLines) {}
    CStateMachine(const CStateMachine&) = delete;
    CStateMachine& operator=(const CStateMachine&) = delete;

    void AddState(std::string_view name, Action onEntry = {}, Action onExit = {});
    void AddTransition(std::string_view from, std::string_view to, std::string_view event, Action action = {});

    void SetInitialState(std::string_view name);  // call it after AddState for this name
    void StartStateMachine();                     // enters the initial state; no effect without one
    void StopStateMachine();                      // leaves the present state

    // Hands over an event. 0: a transition was made. -1: the machine is stopped, no transition fits, or the new
    // state does not exist. First the old state's onExit runs, then the action of the transition, then the new state's
    // onEntry. For all of them the new state is already the current one. If onExit or the action calls SetState, the
    // onEntry of that state runs instead. A transition to the present state only runs the action. `log`: the machine's
    // log gets the event.
    int ProcessEvent(std::string_view event, int argument = 0, bool log = false);

    // Runs no action, and keeps PreviousStateName(). Also starts a stopped machine. False: there is no such state.
    bool SetState(std::string_view name);
    bool IsInState(std::string_view name) const { return CurrentStateName() == name; }
    std::string_view CurrentStateName() const { return nameOf(m_current); }  // empty when stopped
    std::string_view PreviousStateName() const { return nameOf(m_previous); }

    void Log(const char* format, ...) __attribute__((format(printf, 2, 3)));
    void DumpLog() const { m_log.dump(); }
    void ClearLog() { m_log.clear(); }
    void SetLogLevel(int level) { m_log.setLevel(level); }  // 0: off, 1: on, 2: also prints each line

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

    std::deque<State> m_states;  // the newest comes first, as in m_transitions. Pointers to them stay valid
    std::deque<Transition> m_transitions;
    const State* m_initial = nullptr;
    const State* m_previous = nullptr;
    const State* m_current = nullptr;
    StateMachineLog m_log;
};
