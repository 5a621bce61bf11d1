#include "application/uimgr/focus.h"

#include <algorithm>
#include <utility>

#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/outbox.h"
#include "application/uimgr/services/uiMgr.h"
#include "application/uimgr/textMode.h"
#include "core/messages/to/application.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/graphics/panel/softKeyReader.h"

namespace {

constexpr FocusClaim LAST_RESORT{UIAPP_PHONE, ScreenPriority::application};

bool isClosedByStationLock(int application) {
    return application == UIAPP_CONTACTS || application == UIAPP_CALLLOG || application == UIAPP_OPTIONS ||
           application == UIAPP_WEB;
}

bool mayHaveTheScreen(int application) {
    const bool isPartOfPhone = getTaskMsgQId(taskOfApplication(application)) != 0;
    return isPartOfPhone && !(isClosedByStationLock(application) && CCallMgr::IsStationLocked());
}

bool callsGetHookEvents(const FocusClaim& owner) {
    if (owner.application == UIAPP_STATUSAPP)
        return owner.dialOut || leavesDialPadToPhone(owner.priority);
    return owner.application != UIAPP_CRAFT;
}

// True when one of the two claims replaces the other: both have the same priority. A status screen replaces nothing and
// is never replaced, since it waits until it is removed.
bool excludeEachOther(const FocusClaim& one, const FocusClaim& other) {
    return one.priority == other.priority && one.application != UIAPP_STATUSAPP && other.application != UIAPP_STATUSAPP;
}

void publish(const FocusClaim& owner) {
    CUIMgr& values = *CUIMgr::getInstance();
    displayState.keyMode = owner.keyMode;
    values.focusPriority = owner.priority;
    values.craftAccess = owner.craftAccess;
    const bool hook = callsGetHookEvents(owner);
    if (values.hookBelongsToCalls.exchange(hook) != hook)
        alerterHookChange(!hook);
}

}  // namespace

void Focus::request(int application, int requester) {
    if (application == UIAPP_MAINMENU)
        application = UIAPP_OPTIONS;  // on these models the options are the main menu
    if (!mayHaveTheScreen(application))
        return;
    if (requester == m_owner.application)
        erase(requester);
    request(FocusClaim{application, ScreenPriority::application});
}

void Focus::request(const FocusClaim& claim) {
    if (!mayHaveTheScreen(claim.application))
        return;
    if (CUIMgr::getInstance()->nextFocusRequestDropsWaiting.exchange(false))
        dropSuspended();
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
    erase(UIAPP_PHONE);
    insert(LAST_RESORT);
    settle();
}

void Focus::setPriority(int application, ScreenPriority priority) {
    const auto claim = std::ranges::find(m_claims, application, &FocusClaim::application);
    if (claim == m_claims.end())
        return;
    FocusClaim changed = *claim;
    m_claims.erase(claim);
    changed.priority = priority;
    // An application that has claimed the focus meanwhile goes before this one.
    if (std::ranges::none_of(m_claims, [&](const FocusClaim& other) { return excludeEachOther(other, changed); }))
        insert(changed);
    settle();
}

void Focus::onAcknowledged(int application) {
    if (!isSettled() && application == m_owner.application)
        handOver();
}

void Focus::checkTime(Clock::time_point now) {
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
    m_claims.insert(std::ranges::lower_bound(m_claims, claim.priority, {}, &FocusClaim::priority), claim);
}

void Focus::dropSuspended() {
    std::erase_if(m_claims, [&](const FocusClaim& claim) {
        return claim.application != m_owner.application && claim.application != UIAPP_STATUSAPP;
    });
}

void Focus::settle() {
    if (m_claims.empty())
        m_claims.push_back(LAST_RESORT);
    notifyDropped();
    if (m_claims.front().application != m_owner.application && notifyLoser())
        m_deadline = Clock::now() + TIMEOUT;
    else
        handOver();
}

// Tells the suspended applications whose claim is gone that they do not get the focus back.
void Focus::notifyDropped() {
    std::erase_if(m_suspended, [&](int application) {
        if (hasClaim(application))
            return false;
        m_outbox.post(taskOfApplication(application), {FOCUS_SET, {.application = application}});
        return true;
    });
}

// True: the application that loses the focus needs a moment, and will acknowledge. An application that gets the focus
// back later only stops, which takes no time.
bool Focus::notifyLoser() {
    m_textMode.withdraw();
    const int loser = m_owner.application;
    const bool isSuspended = hasClaim(loser);
    if (isSuspended)
        m_suspended.insert(loser);
    const FocusSetMsg loss{
        .application = loser, .pending = isSuspended, .ackQueue = isSuspended ? 0 : getTaskMsgQId(TASK_UIMGR)};
    return m_outbox.post(taskOfApplication(loser), {FOCUS_SET, loss}) && !isSuspended;
}

void Focus::handOver() {
    m_deadline.reset();
    const FocusClaim former = std::exchange(m_owner, m_claims.front());
    if (m_owner == former)
        return;  // another application has claimed the focus in vain: what the owner has published since then stays
    publish(m_owner);
    if (m_owner.application == former.application)
        return;
    m_suspended.erase(m_owner.application);
    displayState.focusApplication = m_owner.application;
    SoftKeyReader::instance().clearLabels();
    const FocusSetMsg gain{.application = m_owner.application, .gained = true};
    m_outbox.post(taskOfApplication(m_owner.application), {FOCUS_SET, gain});
}
