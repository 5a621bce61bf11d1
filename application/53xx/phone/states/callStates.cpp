/*
 * Holds the bookkeeping that the key and lamp handlers share: the entries of the appearances and
 * the two set-ups. With native call states, NativeCS() writes a state straight from the server's
 * code, and PartnerCA() answers from m_nativeSoftHeldCA instead of the set-ups. Otherwise the lamp
 * handlers change states mostly through enter(), which replaces the entire entry, so a caller must
 * first read what it still needs from it.
 */
#include "application/53xx/phone/states/callStates.h"

#include <algorithm>
#include <utility>

std::optional<AppearanceState> stateOfNativeCode(int code) {
    // clang-format off
    constexpr std::optional<AppearanceState> STATES[] = {
        CS_IDLE, std::nullopt, CS_DIALING, CS_ALERTING, CS_ACTIVE, CS_ACTIVE, CS_CONFERENCE, CS_CONFERENCE,
        CS_HELD, CS_HELD, CS_CONF_HELD, CS_CONF_HELD,
        CS_CONF_DIALING, CS_CONF_SETUP, CS_CONF_SETUP, CS_XFER_DIALING, CS_XFER_SETUP, CS_XFER_SETUP,
        CS_BRIDGED, CS_CONFERENCE,
    };
    // clang-format on
    if (code == NATIVE_FULL_CONFERENCE)
        return CS_CONFERENCE;
    // The code is the index: 9 gives CS_HELD and 12 gives CS_CONF_DIALING. Code 1, negative codes
    // and higher ones such as NATIVE_DENIED give no state.
    return code >= 0 && code < std::ssize(STATES) ? STATES[code] : std::nullopt;
}

void CallStates::init() {
    const bool native = m_hasNativeStates;
    *this = {};
    m_hasNativeStates = native;
}

void CallStates::SetNativeMode(bool on) {
    // init() keeps the flag, so the new value must be stored before the reset.
    if (std::exchange(m_hasNativeStates, on) != on)
        init();
}

int CallStates::PartnerCA(int ca) const {
    if (ca < 0)
        return NO_BUTTON;
    if (m_hasNativeStates)
        return m_nativeSoftHeldCA;
    return m_conference.dials(ca) ? m_conference.heldCA : m_transfer.dials(ca) ? m_transfer.heldCA : NO_BUTTON;
}

bool CallStates::any(bool (*matches)(AppearanceState)) const {
    return std::ranges::any_of(m_entries, matches, &Entry::state);
}

bool CallStates::NativeCS(int code, int ca) {
    const auto state = stateOfNativeCode(code);
    if (!m_hasNativeStates || !state || !isPhoneOrModuleButton(ca))
        return false;
    if (code == NATIVE_SOFT_HELD || code == NATIVE_CONFERENCE_SOFT_HELD)
        m_nativeSoftHeldCA = ca;
    else if (m_nativeSoftHeldCA == ca && code != NATIVE_BRIDGED)
        m_nativeSoftHeldCA = NO_BUTTON;
    const Entry before = std::exchange(m_entries[ca], {.state = *state, .nativeCode = code});
    // Ringing back and talking are both CS_ACTIVE, and a full conference is CS_CONFERENCE like one
    // with room, so these transitions are reported although the state stays the same.
    return before.state != *state || (before.nativeCode == NATIVE_RINGING_BACK && code == NATIVE_TALKING) ||
           (before.nativeCode == NATIVE_FULL_CONFERENCE) != (code == NATIVE_FULL_CONFERENCE);
}

void CallStates::ReleaseCA(int ca) {
    if (!isPhoneOrModuleButton(ca))
        return;
    // Goes first, since ending a set-up needs the old entry. With native call states it does
    // nothing, and the lines below clear the call.
    SwMsgEvent(LampEvent::idle, ca, {});
    m_entries[ca] = {};
    if (m_nativeSoftHeldCA == ca)
        m_nativeSoftHeldCA = NO_BUTTON;
}

void CallStates::enter(int ca, AppearanceState state, Purpose heldFor, bool wasConference) {
    m_entries[ca] = {.state = state, .heldFor = heldFor, .wasConference = wasConference};
}

void CallStates::restore(int ca, Changed& changed) {
    if (ca == NO_BUTTON)
        return;
    const AppearanceState state = State(ca);
    if (state == CS_CONF_DIALING || state == CS_XFER_DIALING)
        enter(ca, CS_DIALING);
    else if (state == CS_CONF_SETUP || state == CS_XFER_SETUP)
        enter(ca, isOrWasConference(ca) ? CS_CONFERENCE : CS_ACTIVE);
    changed.push_back(ca);
}

void CallStates::clearMerge(int ca) {
    if (ca != NO_BUTTON && m_entries[ca].expects.isMerge())
        m_entries[ca].expects = {};
}

void CallStates::endConferenceSetUp() {
    m_conference.clear();
    m_awaitsJoinTimeout = false;
}

bool CallStates::isOrWasConference(int ca) const {
    return State(ca) == CS_CONFERENCE || State(ca) == CS_CONF_HELD || m_entries[ca].wasConference;
}
