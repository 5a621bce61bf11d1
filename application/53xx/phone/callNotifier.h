// Notifies the top line, the audio and other tasks of changes to the calls, and provides a summary that can be read
// without the lock.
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
    static CallSummary summary() { return s_summary; }  // thread-safe, without the lock

    // --- The caller holds the lock "Dsem" ---
    // Notifies other tasks of what has changed since the last call. CallUpdateLock calls it after each change.
    void publish();
    void showExtension();  // shows the user's extension or the agent's id in the top line
    // Makes the next publish() send the symbols for forwarding and "no user" again. Call when the top line has lost
    // them.
    void resendSymbols();

private:
    void reportCalls(const CallSummary& before, const CallSummary& now);
    void reportAgent();
    void showSymbols();

    static inline std::atomic<CallSummary> s_summary;

    const CallModel& m_model = callModel();
    // The state that was last published.
    bool m_talking = false;
    bool m_keepsDisplayLit = false;
    std::tuple<bool, int, int, LampRate> m_agentState;
    std::u16string m_agentId;
    std::optional<CallRouting> m_routing;
    std::optional<bool> m_showsNoUser;
};

CallNotifier& callNotifier();
