// Decides which application has the focus, which is the display and most of the keys.
//
// Every application that wants the focus has a claim. The most important claim wins. A new claim replaces an equally
// important one of another application, unless one of the two is for a status screen. Each `application` is a UiAppId.
//
// A change takes place in two steps: first the application that loses the focus is told, and has a moment to save what
// the user has typed; then the winner gets the focus. There is no such moment for an application that keeps its claim,
// and so gets the focus back later. Until isSettled() the caller must keep later messages back, so that keys and
// requests stay in order.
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
    // How long the application that loses the focus may take. The winner then has the display within half a second.
    static constexpr std::chrono::milliseconds TIMEOUT{450};

    Focus(Outbox& outbox, TextMode& textMode) : m_outbox(outbox), m_textMode(textMode) {}

    // Adds the claim, or replaces the one that the application has. Both request() functions do nothing if this phone
    // does not have the application, or the station lock closes it. If CUIMgr::nextFocusRequestDropsWaiting is set,
    // they also drop the claims of the applications that wait.
    void request(const FocusClaim& claim);
    // Claims the focus for an application, with the ordinary priority (ScreenPriority::application). If the requester
    // has the focus, it loses its own claim.
    void request(int application, int requester = UIAPP_UIMANAGER);
    // Removes the application's claim: if it had the focus, the next claim wins, or else the phone screen gets it.
    void release(int application);
    // Changes the priority of the application's claim. The claim is removed if another one is as important already,
    // unless one of the two is for a status screen.
    void setPriority(int application, ScreenPriority priority);
    // The phone is locked now: menu, lists and browser lose their claims, and the phone screen gets one. A more
    // important screen stays in front.
    void onStationLocked();

    void onAcknowledged(int application);                  // the application that loses the focus is ready
    void checkTime(Clock::time_point now = Clock::now());  // gives the winner the focus if the deadline() has passed
    bool isSettled() const { return !m_deadline; }         // false: a change of the focus is going on
    // When the application that loses the focus must be ready; none: no change is going on.
    std::optional<Clock::time_point> deadline() const { return m_deadline; }

    // The application that has the focus, and its claim. During a change, it is the one that loses the focus.
    int application() const { return m_owner.application; }
    const FocusClaim& owner() const { return m_owner; }
    // True: the application has the focus or waits for it. False also while it is losing the focus for good.
    bool hasClaim(int application) const;

private:
    void erase(int application);
    void insert(const FocusClaim& claim);
    void dropSuspended();
    void notifyDropped();
    void settle();
    bool notifyLoser();
    void handOver();

    Outbox& m_outbox;
    TextMode& m_textMode;
    std::vector<FocusClaim> m_claims;  // the most important first; among equals, the latest first
    FocusClaim m_owner;
    std::set<int> m_suspended;  // applications that have lost the focus, and were told that they get it back
    std::optional<Clock::time_point> m_deadline;
};
