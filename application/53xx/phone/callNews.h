// Tells the other tasks what has changed about the calls, and keeps what they may know without the lock.
#pragma once

#include <atomic>
#include <optional>
#include <string>
#include <tuple>

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "core/messages/to/topLine.h"

class CallNews {
public:
    static CallSummary summary() { return s_summary; }  // from any task

    // --- Under "Dsem" ---
    void publish();
    void showExtension();  // or the agent's id, in the top line
    void repeatSigns();    // with the next news: the top line has lost them

private:
    void tellOfCalls(const CallSummary& before, const CallSummary& now);
    void tellOfAgent();
    void showSigns();

    static inline std::atomic<CallSummary> s_summary;

    const CallModel& m_model = callModel();
    bool m_talking = false;
    bool m_keepsDisplayLit = false;
    std::tuple<bool, int, int, LampRate> m_agentState;
    std::u16string m_agentId;
    std::optional<CallRouting> m_routing;
    std::optional<bool> m_unnamed;
};

CallNews& callNews();
