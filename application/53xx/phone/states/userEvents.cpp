// The part of CallStates that sets expectations of what the server will do after the user's keys. It changes no state.
#include "application/53xx/phone/states/callStates.h"

bool CallStates::UserEvent(UserAction action, int ca, const Context& phone) {
    const bool isLeftToServer = action == UserAction::drop || action == UserAction::clear ||
                                action == UserAction::cancel || action == UserAction::lineKey ||
                                action == UserAction::swap;
    if (m_hasNativeStates || (phone.ownSetUpRules && isLeftToServer))
        return true;
    if (!anticipate(action, ca, phone))
        return false;
    m_lastActions = {action, m_lastActions[0]};
    return true;
}

bool CallStates::anticipate(UserAction action, int ca, const Context& phone) {
    switch (action) {
        case UserAction::conference:
            return expectSoftHold(ca, Purpose::conference);
        case UserAction::transfer:
            return expectSoftHold(ca, Purpose::transfer);
        case UserAction::join:
            return join();
        case UserAction::complete:
            return complete();
        case UserAction::cancel:
            return cancel(ca);
        case UserAction::lineKey:
            return isPhoneOrModuleButton(ca) && pressLineKey(ca, phone);
        case UserAction::swap:
            swap(phone.currentCA);
            return true;
        case UserAction::onHook:  // may complete a transfer
            if (m_transfer.dials(phone.currentCA) && State(m_transfer.heldCA) == CS_BRIDGED)
                m_transfer.stage = SetUp::joining;
            return true;
        default:
            return true;
    }
}

bool CallStates::expectSoftHold(int ca, Purpose purpose) {
    if (!isTalkingState(State(ca)))
        return false;
    m_entries[ca].expects = {Expectation::softHold, isOrWasConference(ca) ? CS_CONF_HELD : CS_HELD, purpose};
    return true;
}

bool CallStates::join() {
    const int held = m_conference.heldCA, added = m_conference.newCA;
    if (held == NO_BUTTON || added == NO_BUTTON)
        return false;
    m_entries[added].expects = {.kind = Expectation::join, .partner = held};
    m_entries[held].expects = {.kind = Expectation::join, .partner = added};
    m_conference.stage = SetUp::open;
    m_awaitsJoinTimeout |= State(held) == CS_BRIDGED;
    return true;
}

bool CallStates::complete() {
    if (m_transfer.heldCA == NO_BUTTON || m_transfer.newCA == NO_BUTTON)
        return false;
    m_transfer.stage = SetUp::completing;
    return true;
}

bool CallStates::cancel(int ca) {
    const AppearanceState state = State(ca);
    SetUp& setUp = state == CS_XFER_DIALING || state == CS_XFER_SETUP ? m_transfer : m_conference;
    if (!IsDialingState(state) || state == CS_DIALING || !setUp.dials(ca) || setUp.heldCA == NO_BUTTON)
        return false;
    setUp.stage = SetUp::cancelling;
    const AppearanceState held = State(setUp.heldCA);
    m_entries[setUp.heldCA].expects = {Expectation::resume,
                                       held == CS_BRIDGED || held == CS_CONF_HELD ? CS_CONFERENCE : CS_ACTIVE};
    return true;
}

bool CallStates::pressLineKey(int ca, const Context& phone) {
    if (phone.exclusion || (ca == phone.currentCA && InUseHere(State(ca))))
        return true;
    const AppearanceState resumed = State(ca) == CS_HELD ? CS_ACTIVE : CS_CONFERENCE;
    if (!m_conference.active) {
        if (m_transfer.holds(ca)) {
            m_entries[ca].expects = {Expectation::resume, resumed};
            m_transfer.stage = SetUp::cancelling;
        }
        return true;
    }
    const bool isOnHold = isHeldState(State(ca)) || (State(ca) == CS_BRIDGED && m_entries[ca].heldFor != Purpose::none);
    if (!isOnHold) {
        m_conference.stage = SetUp::open;
        m_conference.newCA = NO_BUTTON;
        return true;
    }
    if (m_conference.heldCA == NO_BUTTON) {
        m_conference.clear();
        return false;
    }
    pressLineKeyInConferenceSetUp(ca, resumed);
    return true;
}

void CallStates::pressLineKeyInConferenceSetUp(int ca, AppearanceState resumed) {
    const int held = m_conference.heldCA, added = m_conference.newCA;
    if (ca != held) {
        m_conference.newCA = NO_BUTTON;
        m_conference.stage = SetUp::joining;
        m_entries[ca].expects = {.kind = Expectation::joinOrSwitch, .partner = held};
        m_entries[held].expects = {.kind = Expectation::joinOrSwitch, .partner = ca};
    } else if (added == NO_BUTTON) {
        m_conference.clear();
        m_entries[ca].expects = {Expectation::resume, resumed};
    } else if (State(added) == CS_CONF_DIALING) {
        m_conference.stage = SetUp::cancelling;
        m_entries[ca].expects = {Expectation::resume, resumed};
    } else {
        m_conference.stage = SetUp::joining;
        m_entries[ca].expects = {.kind = Expectation::resumeOrJoin, .partner = added};
        m_entries[added].expects = {.kind = Expectation::yield, .partner = ca};
        m_awaitsJoinTimeout |= State(ca) == CS_BRIDGED;
    }
}

void CallStates::swap(int active) {
    const AppearanceState state = State(active);
    const Purpose purpose = m_conference.dials(active) ? Purpose::conference : Purpose::transfer;
    SetUp& setUp = setUpFor(purpose);
    if ((state != CS_CONF_SETUP && state != CS_XFER_SETUP) || !setUp.dials(active) || setUp.heldCA == NO_BUTTON)
        return;
    Entry& held = m_entries[setUp.heldCA];
    if (!isHeldState(held.state) && !(held.state == CS_BRIDGED && held.heldFor == purpose))
        return;
    m_entries[active].expects = {Expectation::swapOut, isOrWasConference(active) ? CS_CONF_HELD : CS_HELD, purpose};
    held.expects = {Expectation::swapIn, state};
    setUp.stage = SetUp::swapping;
}
