// Tells other tasks what has changed about the calls, and keeps a summary that they may read without the lock.
#pragma once

#include <atomic>
#include <optional>
#include <string>
#include <tuple>

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "core/messages/to/topLine.h"

class CallNotifier {
public:
    static CallSummary summary() { return s_summary; }  // any task may ask, without the lock

    // --- The caller holds the lock "Dsem" ---
    // Compares the model with what was last told, and tells what differs. CallUpdateLock calls it after each change.
    void publish();
    void showExtension();  // shows the user's extension in the top line, or the id of an agent
    // The top line has lost the signs for forwarding and for "no user": the next publish() sends them again.
    void onSignsLost();

private:
    void reportCalls(const CallSummary& before, const CallSummary& now);
    void reportAgent();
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

CallNotifier& callNotifier();
