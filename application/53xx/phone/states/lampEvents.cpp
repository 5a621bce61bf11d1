// The part of CallStates that interprets the server's lamps.
#include <utility>

#include "application/53xx/phone/states/callStates.h"

CallStates::Changed CallStates::SwMsgEvent(LampEvent event, int ca, const Context& phone) {
    const bool needsNoCall =
        event == LampEvent::joinTimeout || event == LampEvent::swapDenied || event == LampEvent::diallingOver;
    if (m_hasNativeStates || (!needsNoCall && !isPhoneOrModuleButton(ca)))
        return {};
    switch (event) {
        case LampEvent::idle:
            return becomeIdle(ca);
        case LampEvent::active:
            return becomeActive(ca);
        case LampEvent::inUseElsewhere:
            return becomeBridged(ca);
        case LampEvent::proceeding:
            return proceed(ca);
        case LampEvent::diallingOver:
            return endDialling(phone.currentCA);
        case LampEvent::softHeld:
            return becomeSoftHeld(ca, phone.currentCA);
        case LampEvent::held:
            return becomeHeld(ca);
        case LampEvent::alerting:
            return becomeAlerting(ca);
        case LampEvent::joinTimeout:
            return onJoinTimeout();
        case LampEvent::denied:
            deny(ca);
            break;
        case LampEvent::swapDenied:
            denySwap();
            break;
    }
    return {};
}

// --- Idle ---

CallStates::Changed CallStates::becomeIdle(int ca) {
    if (State(ca) == CS_IDLE)
        return {};
    Changed changed{ca};
    // A transfer takes precedence. In a conference, the expectation is tried first, because an
    // ended call may mean that the server has joined the two. Otherwise the end of the held call
    // closes the set-up, whereas the end of the new call leaves it open for another one.
    if (m_transfer.active) {
        leaveTransferSetUp(ca, changed);
    } else if (m_conference.active && !endAsExpected(ca, changed)) {
        if (m_conference.holds(ca))
            restore(std::exchange(m_conference, {}).newCA, changed);
        else if (m_conference.dials(ca))
            m_conference.newCA = NO_BUTTON;
    }
    // Must follow the steps above, which still read the old state and expectation of `ca`.
    enter(ca, CS_IDLE);
    const auto isNotIdle = [](AppearanceState state) { return state != CS_IDLE; };
    if (!any(isNotIdle)) {  // otherwise the next call would be treated as part of a set-up
        m_transfer.clear();
        endConferenceSetUp();
    }
    return changed;
}

// If the new call ends, the set-up normally stays open, so the next call that becomes active can
// take its place. It is closed if no held call is left, or if the user was completing the transfer
// and the held call is already in use elsewhere.
void CallStates::leaveTransferSetUp(int ca, Changed& changed) {
    const int held = m_transfer.heldCA;
    if (ca == held) {
        restore(std::exchange(m_transfer, {}).newCA, changed);
        // The set-up is gone by now, so this leaves a trace for guessSetUp(), which then takes an
        // unexpected soft hold for a transfer.
        if (State(ca) == CS_BRIDGED)
            m_lastActions[0] = UserAction::transfer;
    } else if (m_transfer.dials(ca)) {
        m_transfer.newCA = NO_BUTTON;
        if (held == NO_BUTTON) {
            m_transfer.clear();
        } else if (State(held) == CS_BRIDGED && m_transfer.stage == SetUp::completing) {
            m_entries[held].heldFor = Purpose::none;
            m_transfer.clear();
        }
    }
}

// When the server joins two calls, it may keep either appearance.
bool CallStates::endAsExpected(int ca, Changed& changed) {
    const Expectation expected = m_entries[ca].expects;
    const bool isHeld = m_conference.holds(ca);
    if (expected.kind == Expectation::joinOrSwitch) {
        m_conference.stage = SetUp::oneCallEnded;
        if (isHeld)
            m_conference.heldCA = NO_BUTTON;
    } else if (expected.kind == Expectation::join && isHeld) {
        // If the partner is already in use here, becomeActive() would ignore its lamp, so it
        // becomes the conference now.
        if (State(expected.partner) != CS_IDLE) {
            enter(expected.partner, CS_CONFERENCE);
            changed.push_back(expected.partner);
        }
        endConferenceSetUp();
    } else if (expected.kind == Expectation::join && m_conference.dials(ca)) {
        m_conference.newCA = NO_BUTTON;
        m_conference.stage = SetUp::oneCallEnded;
    } else if (expected.kind == Expectation::yield && !isHeld) {
        clearMerge(expected.partner);
        endConferenceSetUp();
    } else {
        return false;
    }
    return true;
}

// --- Active ---

CallStates::Changed CallStates::becomeActive(int ca) {
    // A lamp that repeats what is known must not disturb the set-up or use up an expectation.
    if (InUseHere(State(ca)))
        return {};
    Changed changed{ca};
    if (resumeAsExpected(ca) || mergeAsExpected(ca))
        return changed;
    const Purpose purpose = m_transfer.active ? Purpose::transfer : Purpose::conference;
    SetUp& setUp = setUpFor(purpose);
    if (setUp.active && !setUp.holds(ca)) {
        // An active call other than the held one is taken for the new call. If a transfer is at
        // the stage `joining`, it may already be over, so the entry is marked for takeOverSetUp().
        enterSetUp(ca, purpose, purpose == Purpose::transfer && setUp.stage == SetUp::joining);
        return changed;
    }
    // The held call is back without an expectation, so the set-up is over and its new call becomes
    // an ordinary one.
    if (setUp.active)
        restore(std::exchange(setUp, {}).newCA, changed);
    enterPlainCall(ca);
    return changed;
}

bool CallStates::resumeAsExpected(int ca) {
    const Expectation expected = m_entries[ca].expects;
    if (expected.kind == Expectation::resume) {
        for (SetUp* setUp : {&m_conference, &m_transfer})
            if (setUp->stage == SetUp::cancelling)
                setUp->clear();
        enter(ca, expected.next);
        return true;
    }
    SetUp& setUp = expected.next == CS_XFER_SETUP ? m_transfer : m_conference;
    if (expected.kind != Expectation::swapIn || !setUp.active)
        return false;
    // The lamps of a swap may arrive in either order, and the second one sets the stage to `open`.
    // Take the held call on 3 and the new one on 5. If 3 becomes active first, newCA is 3 and
    // heldCA is NO_BUTTON until softHoldAsExpected() stores 5. If 5 is held first, heldCA is 5 and
    // newCA is NO_BUTTON until this line stores 3.
    setUp.newCA = ca;
    if (setUp.holds(ca))
        setUp.heldCA = NO_BUTTON;
    else
        setUp.stage = SetUp::open;
    enter(ca, expected.next, Purpose::none, State(ca) == CS_CONF_HELD || State(ca) == CS_BRIDGED);
    return true;
}

bool CallStates::mergeAsExpected(int ca) {
    const Expectation expected = m_entries[ca].expects;
    if (!m_conference.active)
        return false;
    const bool otherCallEnded = m_conference.stage == SetUp::oneCallEnded, isHeld = m_conference.holds(ca);
    // After a line key, the call is joined if the other one has ended or if this one was the held
    // call; otherwise the user has switched to it and the set-up continues. For `join`, both must
    // be true, since endAsExpected() handles the case in which the held call ends.
    const bool isJoined = expected.kind == Expectation::joinOrSwitch
                              ? otherCallEnded || isHeld
                              : expected.kind == Expectation::join && otherCallEnded && isHeld;
    if (isJoined) {
        endConferenceSetUp();
        enter(ca, CS_CONFERENCE);
    } else if (expected.kind == Expectation::joinOrSwitch) {
        m_conference.stage = SetUp::open;
        enterSetUp(ca, Purpose::conference,
                   m_conference.holds(expected.partner) && State(expected.partner) == CS_BRIDGED);
    } else if (expected.kind == Expectation::resumeOrJoin) {
        m_conference.clear();
        enterPlainCall(ca);
    } else {
        return false;
    }
    clearMerge(expected.partner);
    return true;
}

void CallStates::enterSetUp(int ca, Purpose purpose, bool mayBeOver) {
    const AppearanceState before = State(ca);
    const bool transfers = purpose == Purpose::transfer;
    setUpFor(purpose).newCA = ca;
    // Without an earlier call, the user is about to dial; otherwise there is already a party. In a
    // transfer, CS_IDLE thus gives CS_XFER_DIALING, and CS_ACTIVE gives CS_XFER_SETUP.
    if (before == CS_IDLE || before == CS_DIALING)
        enter(ca, transfers ? CS_XFER_DIALING : CS_CONF_DIALING);
    else
        enter(ca, transfers ? CS_XFER_SETUP : CS_CONF_SETUP, Purpose::none,
              before == CS_BRIDGED || isOrWasConference(ca));
    m_entries[ca].setUpMayBeOver = mayBeOver;
}

// A user who joins a call at another phone with the same line makes it a conference.
void CallStates::enterPlainCall(int ca) {
    const AppearanceState before = State(ca);
    enter(ca, before == CS_IDLE                                ? CS_DIALING
              : before == CS_CONF_HELD || before == CS_BRIDGED ? CS_CONFERENCE
                                                               : CS_ACTIVE);
}

// --- In use elsewhere ---

CallStates::Changed CallStates::becomeBridged(int ca) {
    if (State(ca) == CS_BRIDGED)
        return {};
    Changed changed{ca};
    Entry& entry = m_entries[ca];
    // Records the set-up and the purpose of the hold. `entry` refers to the same element, so the
    // code below sees the held state and keeps heldFor.
    if (entry.expects.isSoftHold())
        softHoldAsExpected(ca);
    if (m_conference.holds(ca) &&
        (entry.expects.kind == Expectation::join || entry.expects.kind == Expectation::resumeOrJoin))
        m_awaitsJoinTimeout = true;
    if (entry.state == CS_CONF_SETUP || entry.state == CS_XFER_SETUP)
        changed = becomeIdle(ca);
    for (SetUp* setUp : {&m_conference, &m_transfer})
        if (setUp->dials(ca) && IsDialingState(entry.state))
            setUp->newCA = NO_BUTTON;
    // The expectation survives, because mergeAsExpected() and onJoinTimeout() still need it. A
    // held conference sets wasConference, so that becomeSoftHeld() can turn it back into
    // CS_CONF_HELD.
    entry = {.state = CS_BRIDGED,
             .heldFor = isHeldState(entry.state) ? entry.heldFor : Purpose::none,
             .wasConference = entry.state == CS_CONF_HELD,
             .expects = entry.expects};
    return changed;
}

// --- The number is complete ---

// The display does not name the parties of a conference. When it names one again, the others have left.
CallStates::Changed CallStates::proceed(int ca) {
    switch (State(ca)) {
        case CS_CONF_HELD:
            enter(ca, CS_HELD, m_entries[ca].heldFor);
            return {ca};
        case CS_CONFERENCE:
            enter(ca, CS_ACTIVE);
            return {ca};
        case CS_BRIDGED:
            m_entries[ca].wasConference = false;
            return {};
        default:
            return endDialling(ca);
    }
}

CallStates::Changed CallStates::endDialling(int ca) {
    const AppearanceState state = State(ca);
    if (state != CS_DIALING && state != CS_CONF_DIALING && state != CS_XFER_DIALING)
        return {};
    // Changes the fields in place, because enter() would lose wasConference and setUpMayBeOver.
    m_entries[ca].state = state == CS_DIALING ? CS_ACTIVE : state == CS_CONF_DIALING ? CS_CONF_SETUP : CS_XFER_SETUP;
    m_entries[ca].expects = {};
    return {ca};
}

// --- Soft hold ---

CallStates::Changed CallStates::becomeSoftHeld(int ca, int active) {
    const Entry entry = m_entries[ca];
    const bool isHeldForSetUp = entry.heldFor != Purpose::none;
    // The order matters: first an expected hold, then a held call that returns from another phone,
    // then a repeated lamp. What is left is a hold that no key explains, which replaces the held
    // call of a set-up in progress or starts a new one.
    if (entry.expects.isSoftHold())
        softHoldAsExpected(ca);
    else if (entry.state == CS_BRIDGED && isHeldForSetUp && setUpFor(entry.heldFor).holds(ca))
        enter(ca, entry.wasConference ? CS_CONF_HELD : CS_HELD, entry.heldFor);
    else if (isHeldState(entry.state) && isHeldForSetUp)
        return {};
    else if (m_conference.active || m_transfer.active)
        takeOverSetUp(ca, m_conference.active ? Purpose::conference : Purpose::transfer);
    else
        return guessSetUp(ca, active);
    return {ca};
}

void CallStates::softHoldAsExpected(int ca) {
    const Expectation expected = m_entries[ca].expects;
    SetUp& setUp = setUpFor(expected.purpose);
    enter(ca, expected.next, expected.purpose);
    if (expected.kind == Expectation::softHold) {
        setUp.start(ca);
    } else if (setUp.stage == SetUp::swapping) {
        setUp.heldCA = ca;
        if (setUp.dials(ca))
            setUp.newCA = NO_BUTTON;
        else
            setUp.stage = SetUp::open;
    }
}

// The call held for the set-up has changed.
void CallStates::takeOverSetUp(int ca, Purpose purpose) {
    SetUp& setUp = setUpFor(purpose);
    // Read before start() and enter() erase it. If the earlier set-up had in fact ended, its new
    // call is an ordinary call after a transfer, giving CS_HELD, but a joined one after a
    // conference, giving CS_CONF_HELD.
    const bool setUpWasOver = setUp.dials(ca) && m_entries[ca].setUpMayBeOver;
    const bool isConference = setUpWasOver ? purpose == Purpose::conference : isOrWasConference(ca);
    if (setUp.heldCA != NO_BUTTON) {
        m_entries[setUp.heldCA].expects = {};
        m_entries[setUp.heldCA].heldFor = Purpose::none;
    }
    setUp.start(ca);
    enter(ca, isConference ? CS_CONF_HELD : CS_HELD, purpose);
}

// The server has started a set-up that was not expected. Derives from the user's last keys whether it is a conference
// or a transfer.
CallStates::Changed CallStates::guessSetUp(int ca, int active) {
    const auto transfers = [](UserAction action) {
        return action == UserAction::transfer || action == UserAction::complete;
    };
    const auto [last, beforeLast] = m_lastActions;
    // The last key decides if it names a purpose; otherwise the one before it may. `transfer` and
    // then `lineKey` gives a transfer, `transfer` and then `conference` a conference, and so does
    // `hold` and then `lineKey`, by default.
    const bool isTransfer = transfers(last) || (last != UserAction::conference && transfers(beforeLast));
    const Purpose purpose = isTransfer ? Purpose::transfer : Purpose::conference;
    setUpFor(purpose).start(ca);
    enter(ca, isOrWasConference(ca) ? CS_CONF_HELD : CS_HELD, purpose);
    // If the other call is not in use yet, becomeActive() adds it later. `ca` itself cannot pass
    // this test, since it is held by now.
    if (State(active) != CS_DIALING && !isTalkingState(State(active)))
        return {ca};
    enterSetUp(active, purpose, false);
    return {ca, active};
}

// --- Hold, ringing, denial ---

CallStates::Changed CallStates::becomeHeld(int ca) {
    Changed changed;
    for (SetUp* setUp : {&m_conference, &m_transfer}) {
        // Unlike a soft hold, an ordinary hold takes the call out of its set-up. For the held call
        // this ends the set-up; for the new call, the set-up stays open without one.
        if (setUp->holds(ca))
            restore(std::exchange(*setUp, {}).newCA, changed);
        else if (setUp->dials(ca))
            setUp->newCA = NO_BUTTON;
    }
    // The user has pressed the line key of the other call, so this hold means a switch and not a
    // join, and the conference set-up ends.
    if (const Expectation expected = m_entries[ca].expects; expected.kind == Expectation::yield) {
        clearMerge(expected.partner);
        endConferenceSetUp();
    }
    enter(ca, isOrWasConference(ca) ? CS_CONF_HELD : CS_HELD);
    changed.push_back(ca);
    return changed;
}

// A held call that rings to remind the user stays held.
CallStates::Changed CallStates::becomeAlerting(int ca) {
    if (State(ca) == CS_ALERTING || isHeldState(State(ca)))
        return {};
    // A call that was not idle must leave its set-up before its entry is overwritten. becomeIdle()
    // already lists `ca`, so it is reported once.
    const Changed changed = State(ca) == CS_IDLE ? Changed{ca} : becomeIdle(ca);
    enter(ca, CS_ALERTING);
    return changed;
}

void CallStates::deny(int ca) {
    // The key has not changed a state, so undoing it means dropping expectations and reopening the
    // stage. A denied `softHold` needs no more than this line, because its set-up starts with the
    // lamp.
    const Expectation expected = std::exchange(m_entries[ca].expects, {});
    if (expected.isMerge()) {
        clearMerge(expected.partner);
        m_conference.stage = SetUp::open;
        m_awaitsJoinTimeout = false;
    } else if (m_transfer.dials(ca) && m_transfer.stage == SetUp::completing) {
        m_transfer.stage = SetUp::open;
    } else if (m_transfer.dials(ca) || m_conference.dials(ca)) {
        denySwap();
    }
}

void CallStates::denySwap() {
    SetUp& setUp = m_conference.stage == SetUp::swapping ? m_conference : m_transfer;
    if (setUp.stage != SetUp::swapping)
        return;
    setUp.stage = SetUp::open;
    for (const int ca : {setUp.heldCA, setUp.newCA})
        if (ca != NO_BUTTON)
            m_entries[ca].expects = {};
}

CallStates::Changed CallStates::onJoinTimeout() {
    if (!std::exchange(m_awaitsJoinTimeout, false) || State(m_conference.heldCA) != CS_BRIDGED)
        return {};
    Entry& held = m_entries[m_conference.heldCA];
    const int added = held.expects.partner;
    // The join is assumed only if both calls are still as the join left them. With the held call
    // on 2 and the added one on 4, appearance 2 stays CS_BRIDGED, and 4 goes from CS_CONF_SETUP to
    // CS_CONFERENCE and is the one reported.
    if (held.heldFor != Purpose::conference || State(added) != CS_CONF_SETUP || !m_entries[added].expects.isMerge())
        return {};
    held.expects = {};
    held.heldFor = Purpose::none;
    enter(added, CS_CONFERENCE);
    m_conference.clear();
    return {added};
}
