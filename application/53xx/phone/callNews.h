// Tells other tasks what has changed about the calls, and keeps a summary that they may read without the lock.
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
    static CallSummary summary() { return s_summary; }  // any task may ask, without the lock

    // --- The caller holds the lock "Dsem" ---
    void publish();         // compares the model with what was last told, and tells what differs
    void showExtension();   // the user's extension in the top line, or the id of an agent
    void sendSignsAgain();  // with the next publish(): the top line has lost the signs for forwarding and for no user

private:
    void tellOfCalls(const CallSummary& before, const CallSummary& now);
    void tellOfAgent();
    void showSigns();

    static inline std::atomic<CallSummary> s_summary;

    const CallModel& m_model = callModel();
    // What was last told.
    bool m_talking = false;
    bool m_keepsDisplayLit = false;
    std::tuple<bool, int, int, LampRate> m_agentState;
    std::u16string m_agentId;
    std::optional<CallRouting> m_routing;
    std::optional<bool> m_unnamed;
};

CallNews& callNews();
