#include "core/offered/state/stateMachine.h"

#include <algorithm>
#include <cstdarg>
#include <cstdio>

namespace {

std::string keptName(std::string_view name) {
    constexpr size_t MAX_LENGTH = 39;
    return std::string(name.substr(0, MAX_LENGTH));
}

void run(const CStateMachine::Action& action, int argument) {
    if (action)
        action(argument);
}

}  // namespace

void CStateMachine::AddState(std::string_view name, Action onEntry, Action onExit) {
    const State& state = m_states.emplace_front(State{keptName(name), std::move(onEntry), std::move(onExit)});
    Log("AddState state=%s", state.name.c_str());
}

void CStateMachine::AddTransition(std::string_view from, std::string_view to, std::string_view event, Action action) {
    const Transition& added =
        m_transitions.emplace_front(Transition{keptName(from), keptName(to), keptName(event), std::move(action)});
    Log("AddTransition(FromState=%s ToState=%s Event=%s)", added.from.c_str(), added.to.c_str(), added.event.c_str());
}

void CStateMachine::SetInitialState(std::string_view name) {
    m_initial = findState(name);
    Log("SetInitialState(%s)", std::string(name).c_str());
}

void CStateMachine::StartStateMachine() {
    Log("StartStateMachine(State machine started)");
    if (!m_initial)
        return;
    m_current = m_initial;
    run(m_current->onEntry, 0);
}

void CStateMachine::StopStateMachine() {
    Log("StopStateMachine(State machine stopped)");
    if (m_current)
        run(m_current->onExit, 0);
    m_current = nullptr;
}

int CStateMachine::ProcessEvent(std::string_view event, int argument, bool log) {
    const std::string eventName(event);
    if (log)
        Log("ProcessEvent(%s, %d)", eventName.c_str(), argument);
    const Transition* transition = findTransition(event);
    if (!transition)
        return -1;
    if (log)
        Log("ProcessEvent(%s) found transition", eventName.c_str());

    const State* target = findState(transition->to);
    if (target && target == m_current) {
        run(transition->action, argument);
        return 0;
    }
    if (!target && transition->to == HISTORY)
        target = m_previous;
    if (!target) {
        Log("Error! Transition to NULL state (%s)", transition->to.c_str());
        return -1;
    }
    const State* left = m_current;
    m_previous = left;
    m_current = target;
    run(left->onExit, argument);
    run(transition->action, argument);
    if (m_current)
        run(m_current->onEntry, argument);
    return 0;
}

bool CStateMachine::SetState(std::string_view name) {
    const State* state = findState(name);
    if (state)
        m_current = state;
    return state != nullptr;
}

void CStateMachine::Log(const char* format, ...) {
    if (!m_log.isOn())
        return;
    char text[512];
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    m_log.add(text);
}

const CStateMachine::State* CStateMachine::findState(std::string_view name) const {
    const auto found =
        std::find_if(m_states.begin(), m_states.end(), [&](const State& each) { return each.name == name; });
    return found == m_states.end() ? nullptr : &*found;
}

const CStateMachine::Transition* CStateMachine::findTransition(std::string_view event) const {
    if (!m_current)
        return nullptr;
    const auto found = std::find_if(m_transitions.begin(), m_transitions.end(), [&](const Transition& each) {
        return each.event == event && (each.from == ANY_STATE || each.from == m_current->name);
    });
    return found == m_transitions.end() ? nullptr : &*found;
}
