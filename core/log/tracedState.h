// A state whose changes are traced, for example as "registration: idle -> discovered". Any thread may read it.
#pragma once

#include <atomic>
#include <string>
#include <utility>

#include "core/log/moduleLogger.h"

// `State` is an enumeration with a function `const char* nameOf(State)`.
template <class State>
class TracedState {
public:
    TracedState(LMM_ModuleId module, std::string owner, State first)
        : m_module(module), m_owner(std::move(owner)), m_state(first) {}

    operator State() const { return m_state; }
    TracedState& operator=(State next) {
        if (const State before = m_state.exchange(next); before != next)
            LMM_Log(m_module, LMM_PRIO_TRACE, "%s: %s -> %s", m_owner.c_str(), nameOf(before), nameOf(next));
        return *this;
    }
    void setUntraced(State next) { m_state = next; }  // for changes that anyone on the network can cause

private:
    const LMM_ModuleId m_module;
    const std::string m_owner;
    std::atomic<State> m_state;
};
