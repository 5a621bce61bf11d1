// A state machine keyed by names, whose owner adds states and transitions and hands it events. It belongs to one task.
//
// The newest matching transition wins, also over one that names the state exactly. Of a name 39 characters are kept.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "core/offered/state/stateMachineLog.h"

class CStateMachine {
public:
    // Gets the argument of the event; 0 when the machine starts or stops.
    using Action = std::function<void(int argument)>;

    static constexpr std::string_view ANY_STATE = "_*";      // as the source of a transition
    static constexpr std::string_view HISTORY = "_History";  // as its target: back to the state left last

    CStateMachine(std::string name, int logLines) : m_log(std::move(name), logLines) {}
    CStateMachine(const CStateMachine&) = delete;
    CStateMachine& operator=(const CStateMachine&) = delete;

    void AddState(std::string_view name, Action onEntry = {}, Action onExit = {});
    void AddTransition(std::string_view from, std::string_view to, std::string_view event, Action action = {});

    void SetInitialState(std::string_view name);
    void StartStateMachine();
    void StopStateMachine();

    // 0 when a transition was taken, else -1. The actions run in the order exit, transition, entry and see the new
    // state as the current one. Where one of them calls SetState, that state is entered instead.
    int ProcessEvent(std::string_view event, int argument = 0, bool log = false);

    bool SetState(std::string_view name);  // without any action; false: there is no such state
    bool IsInState(std::string_view name) const { return CurrentStateName() == name; }
    std::string_view CurrentStateName() const { return nameOf(m_current); }  // empty when stopped
    std::string_view PreviousStateName() const { return nameOf(m_previous); }

    void Log(const char* format, ...) __attribute__((format(printf, 2, 3)));
    void DumpLog() const { m_log.dump(); }
    void ClearLog() { m_log.clear(); }
    void SetLogLevel(int level) { m_log.setLevel(level); }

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

    std::deque<State> m_states;  // newest first, as the transitions; their addresses last
    std::deque<Transition> m_transitions;
    const State* m_initial = nullptr;
    const State* m_previous = nullptr;
    const State* m_current = nullptr;
    StateMachineLog m_log;
};
