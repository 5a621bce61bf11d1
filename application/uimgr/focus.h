// Who has the screen: ranks the applications that want it and hands it over, one change at a time.
//
// The loser is told first. It may take a moment to put its things away; only then does the winner get the screen. Until
// settled() the caller keeps back what came later, so that keys and requests stay in order.
#pragma once

#include <chrono>
#include <optional>
#include <set>
#include <vector>

#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"

class Outbox;
class TextMode;

class Focus {
public:
    using Clock = std::chrono::steady_clock;
    static constexpr std::chrono::milliseconds PATIENCE{450};  // so that the winner has the screen in half a second

    Focus(Outbox& outbox, TextMode& textMode) : m_outbox(outbox), m_textMode(textMode) {}

    void request(const FocusClaim& claim);
    // At the rank of every application. An owner that asks for another one steps back, whatever its own rank.
    void request(int application, int requester = UIAPP_UIMANAGER);
    void release(int application);
    void setPriority(int application, ScreenPriority priority);
    void lockStation();  // the phone comes to the front, and the user's own applications do not come back

    void acknowledged(int application);
    void checkTime(Clock::time_point now = Clock::now());
    bool settled() const { return !m_patienceEnds; }
    std::optional<Clock::time_point> patienceEnds() const { return m_patienceEnds; }

    int application() const { return m_owner.application; }
    const FocusClaim& owner() const { return m_owner; }
    bool wants(int application) const;  // in front, or to come back

private:
    void erase(int application);
    void insert(const FocusClaim& claim);
    void forgetLenders();
    void dismissLenders();
    void settle();
    bool mustWaitForLoser();
    void handOver();

    Outbox& m_outbox;
    TextMode& m_textMode;
    std::vector<FocusClaim> m_claims;  // the best first, and among equals the latest
    FocusClaim m_owner;
    std::set<int> m_lenders;  // told that they get the screen back
    std::optional<Clock::time_point> m_patienceEnds;
};
