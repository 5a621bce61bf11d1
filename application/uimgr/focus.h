// Decides which application has the focus: the display and most of the keys.
//
// Every application that wants the focus has a claim, and the claim with the highest priority wins. A new claim
// replaces one of the same priority from another application, unless one of the two is for a status screen. Each
// `application` is a UiAppId.
//
// The focus changes in two steps: the application that loses it is notified, and gets up to TIMEOUT to save what the
// user has typed; then the winner gets the focus. An application that keeps its claim, and so gets the focus back
// later, is not waited for. Until isSettled() the caller must hold back all other messages, so that keys and requests
// stay in order.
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
    // For the application that loses the focus to acknowledge. The winner has the display within half a second.
    static constexpr std::chrono::milliseconds TIMEOUT{450};

    Focus(Outbox& outbox, TextMode& textMode) : m_outbox(outbox), m_textMode(textMode) {}

    // Adds the claim, or replaces the application's existing one. Both request() functions do nothing if this phone
    // does not have the application, or the station lock closes it. If CUIMgr::nextFocusRequestDropsWaiting is set,
    // they also drop all waiting claims but those of status screens.
    void request(const FocusClaim& claim);
    // Claims the focus for an application with the default priority (ScreenPriority::application). If the requester has
    // the focus, it loses its own claim.
    void request(int application, int requester = UIAPP_UIMANAGER);
    // Removes the application's claim. If it had the focus, the next claim wins, or the phone screen if there is none.
    void release(int application);
    // Changes the priority of the application's claim. Removes the claim if another application already has one of that
    // priority, unless one of the two is for a status screen.
    void setPriority(int application, ScreenPriority priority);
    // Call when the phone has been locked. Removes the claims of menu, lists and browser, and adds one for the phone
    // screen. A screen with a higher priority keeps the focus.
    void onStationLocked();

    void onAcknowledged(int application);  // the application that loses the focus is ready
    // Gives the winner the focus if the deadline() has passed.
    void checkDeadline(Clock::time_point now = Clock::now());
    bool isSettled() const { return !m_deadline; }  // returns false while the focus is changing
    // When the application that loses the focus must have acknowledged; std::nullopt unless the focus is changing.
    std::optional<Clock::time_point> deadline() const { return m_deadline; }

    // The application that has the focus, and its claim. While the focus is changing, the application that loses it.
    int application() const { return m_owner.application; }
    const FocusClaim& owner() const { return m_owner; }
    // Returns whether the application has the focus or waits for it. False while it is losing the focus permanently.
    bool hasClaim(int application) const;

private:
    void erase(int application);
    void insert(const FocusClaim& claim);
    void dropWaitingClaims();  // except those of status screens
    void notifyDropped();
    void settle();
    bool notifyLoser();
    void handOver();

    Outbox& m_outbox;
    TextMode& m_textMode;
    std::vector<FocusClaim> m_claims;  // by priority, then the latest first
    FocusClaim m_owner;
    std::set<int> m_suspendedApplications;  // have lost the focus temporarily, and been notified of that
    std::optional<Clock::time_point> m_deadline;
};
