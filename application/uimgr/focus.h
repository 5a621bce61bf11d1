// Who has the screen: ranks the applications that want it and hands it over, one change at a time.
//
// The loser is told first. It may take a moment to put its things away; only then does the winner get the screen. Until
// settled() the caller keeps back what came later, so that keys and requests stay in order.
#pragma once

#include <chrono>
#include <optional>
#include <vector>

#include "application/uimgr/services/focusRequests.h"

class Focus {
public:
    using Clock = std::chrono::steady_clock;
    static constexpr std::chrono::milliseconds PATIENCE{500};

    void request(const FocusClaim& claim);
    void request(int application);  // at the rank of every application
    void release(int application);
    void setPriority(int application, int priority);

    void acknowledged();
    void checkTime(Clock::time_point now = Clock::now());
    bool settled() const { return !m_patienceEnds; }
    std::optional<Clock::time_point> patienceEnds() const { return m_patienceEnds; }

    int application() const { return m_owner.application; }
    const FocusClaim& owner() const { return m_owner; }
    bool wants(int application) const;  // in front, or to come back

private:
    using Claims = std::vector<FocusClaim>;

    Claims::iterator find(int application);
    void insert(const FocusClaim& claim);
    void forgetLenders();
    void settle();
    bool mustWaitForLoser();
    void handOver();

    Claims m_claims;  // the best first, and among equals the latest
    FocusClaim m_owner;
    std::optional<Clock::time_point> m_patienceEnds;
};
