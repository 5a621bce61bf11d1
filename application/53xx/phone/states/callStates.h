// The state machine of all call appearances except NATIVE_BUTTON, including the set-up of conferences and transfers.
//
// Some servers send the state of each call: they support "native call states". With other servers, the states are
// derived from the lamps and from what the user presses: each key sets an expectation of what the server will do, by
// which the next lamps are interpreted.
//
// During the "set-up" of a conference or transfer, the user has one call on hold and makes a new one.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "application/53xx/phone/buttons/buttonIndex.h"

enum AppearanceState : int {
    CS_IDLE,
    CS_DIALING,
    CS_ALERTING,  // a call is ringing at this phone
    CS_ACTIVE,    // the user is talking, or waiting for an answer
    CS_CONFERENCE,
    CS_HELD,
    CS_CONF_HELD,     // a conference that is on hold
    CS_CONF_DIALING,  // the user is dialling the party to add to a conference
    CS_CONF_SETUP,    // the user is talking to that party, or waiting for its answer
    CS_XFER_DIALING,  // the user is dialling the destination of a transfer
    CS_XFER_SETUP,    // the user is talking to the destination, or waiting for its answer
    CS_BRIDGED,       // in use at another phone with the same line
};

// The new call of a set-up is treated as dialling and not as talking, even after its party has answered.
constexpr bool IsDialingState(AppearanceState state) {
    return state == CS_DIALING || (state >= CS_CONF_DIALING && state <= CS_XFER_SETUP);
}
constexpr bool isTalkingState(AppearanceState state) {
    return state == CS_ACTIVE || state == CS_CONFERENCE;
}
constexpr bool isHeldState(AppearanceState state) {
    return state == CS_HELD || state == CS_CONF_HELD;
}
constexpr bool InUseHere(AppearanceState state) {
    return IsDialingState(state) || isTalkingState(state);
}

// What the user has pressed.
enum class UserAction {
    conference,  // starts the set-up of a conference
    join,        // ends the set-up of a conference by connecting all parties
    transfer,    // starts the set-up of a transfer
    complete,    // ends the set-up of a transfer by connecting the held call to the new party
    hold,
    drop,     // ends the call; in a conference, only the party that was added last leaves
    clear,    // discards the digits that the user has dialled
    cancel,   // cancels a set-up, and resumes the held call
    lineKey,  // the key of a call appearance
    offHook,
    onHook,
    swap,  // resumes the held call of a set-up, and puts the new call on hold
};

// What the server shows about a call appearance, with its lamps and its display.
enum class LampEvent {
    idle,
    active,          // in use at this phone
    inUseElsewhere,  // at another phone with the same line
    proceeding,      // the display names the party: dialling is complete, or only one party of a conference is left
    diallingOver,    // the server accepts no more digits on Context::currentCA; `ca` is ignored
    softHeld,        // held for a set-up
    held,
    alerting,
    denied,       // the server refuses the user's last key on this appearance
    swapDenied,   // the server refuses UserAction::swap
    joinTimeout,  // the timer that awaitsJoinTimeout() requires has expired
};

// Some of the native call states, as the server sends them.
enum NativeCode : int {
    NATIVE_IDLE = 0,
    NATIVE_DIALLING = 2,
    NATIVE_RINGING = 3,
    NATIVE_RINGING_BACK = 4,  // the far end's phone is ringing
    NATIVE_TALKING = 5,
    NATIVE_HELD = 8,
    NATIVE_SOFT_HELD = 9,  // held for a set-up
    NATIVE_CONFERENCE_HELD = 10,
    NATIVE_CONFERENCE_SOFT_HELD = 11,
    NATIVE_BRIDGED = 18,          // in use at another phone with the same line
    NATIVE_PICKED_UP = 32,        // somebody else has picked up the call
    NATIVE_FORWARDED = 33,        // the call was forwarded
    NATIVE_FULL_CONFERENCE = 71,  // no party can be added
    NATIVE_DENIED = 127,          // the server refuses what the user has pressed
};
std::optional<AppearanceState> stateOfNativeCode(int code);  // std::nullopt if the code does not change the state

class CallStates {
public:
    // The state of the phone at the time of an event.
    struct Context {
        int currentCA = NO_BUTTON;  // the appearance whose select lamp is lit
        // FEATURE_OWN_SET_UP_RULES is on: the server decides what line keys do in a set-up.
        bool ownSetUpRules = false;
        bool exclusion = false;  // FEATURE_EXCLUSION is on: the effect of line keys cannot be predicted
    };
    using Changed = std::vector<int>;  // indices of call appearances

    void init();  // resets all appearances to idle
    // Sets whether the server supports native call states. A change resets all appearances to idle. Not related to
    // CallModel::nativeMode, in which the phone has no user.
    void SetNativeMode(bool on);
    bool IsNativeSupport() const { return m_hasNativeStates; }

    // `ca` is the index of a call appearance. For any other value, these return CS_IDLE, 0 or NO_BUTTON.
    AppearanceState State(int ca) const { return isPhoneOrModuleButton(ca) ? m_entries[ca].state : CS_IDLE; }
    // Returns the last NativeCode that has set the state, or 0 without native call states.
    int SwitchState(int ca) const { return isPhoneOrModuleButton(ca) ? m_entries[ca].nativeCode : 0; }
    // Returns the held call of the set-up whose new call is on `ca`, or NO_BUTTON if there is none. With native call
    // states, `ca` may be any button.
    int PartnerCA(int ca) const;
    bool any(bool (*matches)(AppearanceState)) const;  // the state of at least one appearance matches

    // With native call states, UserEvent() and SwMsgEvent() do nothing; without them, NativeCS() does nothing.

    // Sets the expectation of what the server will do after this key, and does not change any state. Returns false,
    // only for the log, if the key is not valid now.
    bool UserEvent(UserAction action, int ca, const Context& phone);
    // Updates the states, and returns the appearances whose state has changed.
    Changed SwMsgEvent(LampEvent event, int ca, const Context& phone);
    // Handles a NativeCode for this appearance. Returns true if its state or its soft keys have changed.
    bool NativeCS(int code, int ca);
    void ReleaseCA(int ca);  // clears the call. Call when the button is no longer a call appearance

    // Check after each event whether the timer for LampEvent::joinTimeout must be running. The server may join two
    // calls without changing a lamp, so they are treated as joined when the timer expires.
    bool awaitsJoinTimeout() const { return m_awaitsJoinTimeout; }

private:
    enum class Purpose : uint8_t { none, conference, transfer };

    // What the server is expected to do with a call after the user's last key.
    struct Expectation {
        enum Kind : uint8_t {
            nothing,
            softHold,      // puts it on hold for a set-up
            swapOut,       // puts it on hold, and resumes the other call of the set-up
            resume,        // resumes it, since the user has cancelled the set-up
            swapIn,        // resumes it, and puts the other call of the set-up on hold
            join,          // joins it with `partner`: the user has pressed "Conference"
            joinOrSwitch,  // joins it with `partner`, or resumes one of the two: the user has pressed a line key
            resumeOrJoin,  // resumes it, or joins it with `partner`: the user has pressed its own line key
            yield,         // holds, ends or joins it: the user has pressed the line key of `partner`, which is held
        } kind = nothing;
        AppearanceState next = CS_IDLE;   // the resulting state, for the kinds from softHold to swapIn
        Purpose purpose = Purpose::none;  // of the set-up, for softHold and swapOut
        int partner = NO_BUTTON;          // the other call, for the kinds from join to yield

        bool isMerge() const { return kind >= join; }
        bool isSoftHold() const { return kind == softHold || kind == swapOut; }
    };

    // A call appearance.
    struct Entry {
        AppearanceState state = CS_IDLE;
        Purpose heldFor = Purpose::none;  // the set-up for which the call is held, also while it is CS_BRIDGED
        bool wasConference = false;       // before it became CS_BRIDGED, or the new call of a set-up
        bool setUpMayBeOver = false;      // treated as the new call of a set-up that may already have ended
        Expectation expects;
        int nativeCode = 0;
    };

    // A conference or a transfer that the user is setting up.
    struct SetUp {
        // oneCallEnded: the server has ended one of the two calls while joining them, and the other one becomes the
        // conference. The stages after that follow from what the user has pressed.
        enum Stage : uint8_t { open, oneCallEnded, completing, cancelling, joining, swapping };
        bool active = false;
        int heldCA = NO_BUTTON;
        int newCA = NO_BUTTON;
        Stage stage = open;

        void start(int held) { *this = {.active = true, .heldCA = held}; }
        void clear() { *this = {}; }
        bool holds(int ca) const { return active && heldCA == ca; }
        bool dials(int ca) const { return active && newCA == ca; }
    };

    // --- In callStates.cpp ---
    SetUp& setUpFor(Purpose purpose) { return purpose == Purpose::transfer ? m_transfer : m_conference; }
    void enter(int ca, AppearanceState state, Purpose heldFor = Purpose::none, bool wasConference = false);
    void restore(int ca, Changed& changed);  // turns the new call of a set-up into an ordinary call
    void clearMerge(int ca);
    void endConferenceSetUp();
    bool isOrWasConference(int ca) const;

    // --- In userEvents.cpp: these set expectations, and do not change any state ---
    bool anticipate(UserAction action, int ca, const Context& phone);
    bool expectSoftHold(int ca, Purpose purpose);
    bool join();
    bool complete();
    bool cancel(int ca);
    bool pressLineKey(int ca, const Context& phone);
    void pressLineKeyInConferenceSetUp(int ca, AppearanceState resumed);
    void swap(int active);

    // --- In lampEvents.cpp ---
    Changed becomeIdle(int ca);
    void leaveTransferSetUp(int ca, Changed& changed);
    bool endAsExpected(int ca, Changed& changed);
    Changed becomeActive(int ca);
    bool resumeAsExpected(int ca);
    bool mergeAsExpected(int ca);
    void enterSetUp(int ca, Purpose purpose, bool mayBeOver);
    void enterPlainCall(int ca);
    Changed becomeBridged(int ca);
    Changed proceed(int ca);
    Changed endDialling(int ca);
    void softHoldAsExpected(int ca);
    Changed guessSetUp(int ca, int active);
    Changed becomeSoftHeld(int ca, int active);
    void takeOverSetUp(int ca, Purpose purpose);
    Changed becomeHeld(int ca);
    Changed becomeAlerting(int ca);
    void deny(int ca);
    void denySwap();
    Changed onJoinTimeout();

    std::array<Entry, MAX_CAFB> m_entries;
    SetUp m_conference, m_transfer;
    std::array<UserAction, 2> m_lastActions{UserAction::onHook, UserAction::onHook};  // the latest first
    bool m_awaitsJoinTimeout = false;
    bool m_hasNativeStates = false;
    int m_nativeSoftHeldCA = NO_BUTTON;  // with native call states: the appearance held for a set-up
};
