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

// Of applications that rank alike the later one takes the place of the other. Status screens only go before them: each
// waits until it is removed.
bool displace(const FocusClaim& one, const FocusClaim& other) {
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
        application = UIAPP_OPTIONS;  // they are the main menu of these models
    if (!mayHaveTheScreen(application))
        return;
    if (requester == m_owner.application)
        erase(requester);
    request(FocusClaim{application, ScreenPriority::application});
}

void Focus::request(const FocusClaim& claim) {
    if (!mayHaveTheScreen(claim.application))
        return;
    if (CUIMgr::getInstance()->pendingFocusCleared.exchange(false))
        forgetLenders();
    erase(claim.application);
    insert(claim);
    settle();
}

void Focus::release(int application) {
    erase(application);
    settle();
}

void Focus::lockStation() {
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
    // Whoever asked for the screen meanwhile came later.
    if (std::ranges::none_of(m_claims, [&](const FocusClaim& other) { return displace(other, changed); }))
        insert(changed);
    settle();
}

void Focus::acknowledged(int application) {
    if (!settled() && application == m_owner.application)
        handOver();
}

void Focus::checkTime(Clock::time_point now) {
    if (!settled() && now >= *m_patienceEnds)
        handOver();
}

bool Focus::wants(int application) const {
    return std::ranges::find(m_claims, application, &FocusClaim::application) != m_claims.end();
}

void Focus::erase(int application) {
    std::erase_if(m_claims, [&](const FocusClaim& claim) { return claim.application == application; });
}

void Focus::insert(const FocusClaim& claim) {
    std::erase_if(m_claims, [&](const FocusClaim& other) { return displace(claim, other); });
    m_claims.insert(std::ranges::lower_bound(m_claims, claim.priority, {}, &FocusClaim::priority), claim);
}

void Focus::forgetLenders() {
    std::erase_if(m_claims, [&](const FocusClaim& claim) {
        return claim.application != m_owner.application && claim.application != UIAPP_STATUSAPP;
    });
}

void Focus::settle() {
    if (m_claims.empty())
        m_claims.push_back(LAST_RESORT);
    dismissLenders();
    if (m_claims.front().application != m_owner.application && mustWaitForLoser())
        m_patienceEnds = Clock::now() + PATIENCE;
    else
        handOver();
}

// Those who were promised the screen back, and whose claim has gone meanwhile.
void Focus::dismissLenders() {
    std::erase_if(m_lenders, [&](int lender) {
        if (wants(lender))
            return false;
        m_outbox.post(taskOfApplication(lender), {FOCUS_SET, {.application = lender}});
        return true;
    });
}

// Tells the loser. One that gets the screen back only stands still, and needs no time for it.
bool Focus::mustWaitForLoser() {
    m_textMode.withdraw();
    const int loser = m_owner.application;
    const bool lent = wants(loser);
    if (lent)
        m_lenders.insert(loser);
    const FocusSetMsg loss{.application = loser, .pending = lent, .ackQueue = lent ? 0 : getTaskMsgQId(TASK_UIMGR)};
    return m_outbox.post(taskOfApplication(loser), {FOCUS_SET, loss}) && !lent;
}

void Focus::handOver() {
    m_patienceEnds.reset();
    const FocusClaim former = std::exchange(m_owner, m_claims.front());
    if (m_owner == former)
        return;  // somebody else wanted the screen in vain: what the owner has set meanwhile stays
    publish(m_owner);
    if (m_owner.application == former.application)
        return;
    m_lenders.erase(m_owner.application);
    displayState.focusApplication = m_owner.application;
    SoftKeyReader::instance().forgetLabels();
    const FocusSetMsg gain{.application = m_owner.application, .gained = true};
    m_outbox.post(taskOfApplication(m_owner.application), {FOCUS_SET, gain});
}
