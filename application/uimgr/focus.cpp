/*
 * Keeps a sorted list of claims and turns each change to it into a change of focus. The public
 * methods edit the list and then call settle(), which compares the first claim with the current
 * owner. If another application must give way and will acknowledge, settle() only sets the
 * deadline, and onAcknowledged() or checkDeadline() completes the change through handOver().
 * Otherwise handOver() follows at once. It publishes the owner's values in CUIMgr and
 * displayState, where other code reads them.
 */
#include "application/uimgr/focus.h"

#include <algorithm>
#include <utility>

#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/outbox.h"
#include "application/uimgr/services/uiMgr.h"
#include "application/uimgr/textMode.h"
#include "core/messages/to/application.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/graphics/panel/softKeyGuard.h"

namespace {

constexpr FocusClaim DEFAULT_CLAIM{UIAPP_PHONE, ScreenPriority::application};

bool isClosedByStationLock(int application) {
    return application == UIAPP_CONTACTS || application == UIAPP_CALLLOG || application == UIAPP_OPTIONS ||
           application == UIAPP_WEB;
}

bool mayHaveFocus(int application) {
    // An application whose task has no message queue is treated as absent from this phone.
    const bool isRunning = getTaskMsgQId(taskOfApplication(application)) != 0;
    return isRunning && !(isClosedByStationLock(application) && CCallMgr::IsStationLocked());
}

// A status screen leaves the hook to the calls only if the user may dial from it. The craft menu
// keeps it from them, and the other applications leave it to them.
bool callsGetHookEvents(const FocusClaim& owner) {
    if (owner.application == UIAPP_STATUSAPP)
        return owner.dialOut || leavesDialPadToPhone(owner.priority);
    return owner.application != UIAPP_CRAFT;
}

// Returns true if both claims have the same priority, so that one replaces the other. Status screens replace nothing
// and are never replaced, since they wait until they are removed.
bool excludeEachOther(const FocusClaim& one, const FocusClaim& other) {
    return one.priority == other.priority && one.application != UIAPP_STATUSAPP && other.application != UIAPP_STATUSAPP;
}

void publish(const FocusClaim& owner) {
    CUIMgr& values = *CUIMgr::getInstance();
    displayState.keyMode = owner.keyMode;
    values.focusPriority = owner.priority;
    values.craftAccess = owner.craftAccess;
    const bool hook = callsGetHookEvents(owner);
    // exchange() stores the new value and returns the old one, so the alerter hears only of real
    // changes. When the craft menu takes over from the phone screen, the value goes from true to
    // false, and the alerter gets true.
    if (values.hookBelongsToCalls.exchange(hook) != hook)
        alerterHookChange(!hook);
}

}  // namespace

void Focus::request(int application, int requester) {
    if (application == UIAPP_MAINMENU)
        application = UIAPP_OPTIONS;  // on these models the options are the main menu
    if (!mayHaveFocus(application))
        return;
    // Comes after the check above, so that a refused request does not cost the requester its own
    // claim.
    if (requester == m_owner.application)
        erase(requester);
    request(FocusClaim{application, ScreenPriority::application});
}

void Focus::request(const FocusClaim& claim) {
    if (!mayHaveFocus(claim.application))
        return;
    // Reads and clears the flag in one step, so it affects a single request. A refused request
    // returns earlier and leaves it set.
    if (CUIMgr::getInstance()->nextFocusRequestDropsWaiting.exchange(false))
        dropWaitingClaims();
    // insert() removes only claims of the same priority. Without this, an application that asks
    // again with another priority would have two claims.
    erase(claim.application);
    insert(claim);
    settle();
}

void Focus::release(int application) {
    erase(application);
    settle();
}

void Focus::onStationLocked() {
    std::erase_if(m_claims, [](const FocusClaim& claim) { return isClosedByStationLock(claim.application); });
    // The phone may have a claim of another priority, which would otherwise remain beside the
    // default one.
    erase(UIAPP_PHONE);
    insert(DEFAULT_CLAIM);
    settle();
}

void Focus::setPriority(int application, ScreenPriority priority) {
    const auto claim = std::ranges::find(m_claims, application, &FocusClaim::application);
    if (claim == m_claims.end())
        return;
    // Copied before erase() invalidates the iterator. The claim has to be taken out and inserted
    // again, since the list is sorted by priority.
    FocusClaim changed = *claim;
    m_claims.erase(claim);
    changed.priority = priority;
    // An existing claim of the new priority takes precedence.
    if (std::ranges::none_of(m_claims, [&](const FocusClaim& other) { return excludeEachOther(other, changed); }))
        insert(changed);
    settle();
}

void Focus::onAcknowledged(int application) {
    // Ignores an acknowledgement that arrives after the deadline has already moved the focus, or
    // from an application that is not the loser.
    if (!isSettled() && application == m_owner.application)
        handOver();
}

void Focus::checkDeadline(Clock::time_point now) {
    if (!isSettled() && now >= *m_deadline)
        handOver();
}

bool Focus::hasClaim(int application) const {
    return std::ranges::find(m_claims, application, &FocusClaim::application) != m_claims.end();
}

void Focus::erase(int application) {
    std::erase_if(m_claims, [&](const FocusClaim& claim) { return claim.application == application; });
}

void Focus::insert(const FocusClaim& claim) {
    std::erase_if(m_claims, [&](const FocusClaim& other) { return excludeEachOther(claim, other); });
    // Smaller values of ScreenPriority stand first and win. lower_bound() finds the place before
    // claims of equal priority, so the latest of several status screens comes to the front.
    m_claims.insert(std::ranges::lower_bound(m_claims, claim.priority, {}, &FocusClaim::priority), claim);
}

void Focus::dropWaitingClaims() {
    std::erase_if(m_claims, [&](const FocusClaim& claim) {
        return claim.application != m_owner.application && claim.application != UIAPP_STATUSAPP;
    });
}

void Focus::settle() {
    if (m_claims.empty())
        m_claims.push_back(DEFAULT_CLAIM);
    // Runs after the list is final, since it judges by hasClaim().
    notifyDropped();
    // There is nobody to wait for if the owner stays in front, its message could not be posted, or
    // it is only suspended.
    if (m_claims.front().application != m_owner.application && notifyLoser())
        m_deadline = Clock::now() + TIMEOUT;
    else
        handOver();
}

// Notifies suspended applications that have lost their claim, and so do not get the focus back.
void Focus::notifyDropped() {
    std::erase_if(m_suspendedApplications, [&](int application) {
        if (hasClaim(application))
            return false;
        m_outbox.post(taskOfApplication(application), {FOCUS_SET, {.application = application}});
        return true;
    });
}

// Returns true if the application that loses the focus will acknowledge. One that gets the focus back later need not,
// since it has nothing to save.
bool Focus::notifyLoser() {
    m_textMode.withdraw();
    const int loser = m_owner.application;
    const bool isSuspended = hasClaim(loser);
    // Remembered so that notifyDropped() can tell it later if its claim disappears while it waits.
    if (isSuspended)
        m_suspendedApplications.insert(loser);
    const FocusSetMsg loss{
        .application = loser, .pending = isSuspended, .ackQueue = isSuspended ? 0 : getTaskMsgQId(TASK_UIMGR)};
    return m_outbox.post(taskOfApplication(loser), {FOCUS_SET, loss}) && !isSuspended;
}

void Focus::handOver() {
    m_deadline.reset();
    const FocusClaim previous = std::exchange(m_owner, m_claims.front());
    if (m_owner == previous)
        return;  // keeps the values in CUIMgr, which may have changed since publish()
    publish(m_owner);
    // Only the claim has changed, for example its priority. The application keeps the display, so
    // it gets no message and its soft keys stay.
    if (m_owner.application == previous.application)
        return;
    m_suspendedApplications.erase(m_owner.application);
    displayState.focusApplication = m_owner.application;
    // Cleared before the winner is notified, so that labels it sets in response are not wiped.
    SoftKeyGuard::instance().clearLabels();
    const FocusSetMsg gain{.application = m_owner.application, .gained = true};
    m_outbox.post(taskOfApplication(m_owner.application), {FOCUS_SET, gain});
}
