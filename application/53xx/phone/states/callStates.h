// The table of call states: the state of every call appearance but NATIVE_BUTTON as the user thinks of it, with
// conferences and transfers.
//
// Some servers name the state of each call: they have "native call states". With any other server the table works the
// states out from the lamps and from what the user presses. After a key it notes what it expects the server to do, and
// reads the next lamps in that light.
//
// "Set-up" is the time in which the user holds one call and makes another, to join them or to transfer the first one.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "application/53xx/phone/buttons/buttonIndex.h"

enum AppearanceState : int {
    CS_IDLE,
    CS_DIALING,
    CS_ALERTING,  // a call rings at this phone
    CS_ACTIVE,    // the user talks, or waits for an answer
    CS_CONFERENCE,
    CS_HELD,
    CS_CONF_HELD,     // a conference that is on hold
    CS_CONF_DIALING,  // the user dials the party to add to a conference
    CS_CONF_SETUP,    // the user talks to the party to add, or waits for its answer
    CS_XFER_DIALING,  // the user dials the party that is to get the held call
    CS_XFER_SETUP,    // the user talks to the party that is to get the held call, or waits for its answer
    CS_BRIDGED,       // in use at another phone that has the same line
};

// The new call of a set-up counts as dialling and not as talking, even when its party has answered.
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
    conference,  // begins the set-up of a conference
    join,        // ends the set-up of a conference: all parties are to be connected
    transfer,    // begins the set-up of a transfer
    complete,    // ends the set-up of a transfer: the held call is to go to the new party
    hold,        // puts the call on hold
    drop,        // ends the call; in a conference, only the party that came last leaves
    clear,       // gives up the digits that the user has dialled
    cancel,      // gives up a set-up, and takes the held call back
    lineKey,     // the key of a call appearance
    offHook,
    onHook,
    swap,  // the held call and the new call of a set-up change places
};

// What the server shows about a call appearance, by its lamps and its display.
enum class LampEvent {
    idle,
    active,          // in use at this phone
    inUseElsewhere,  // at another phone that has the same line
    proceeding,      // the display names the party: dialling is over, or only one party of a conference is left
    diallingOver,    // the server takes no more digits on Context::currentCA; `ca` does not matter
    softHeld,        // held for a set-up
    held,
    alerting,
    denied,      // the server refuses the user's last key on this appearance
    swapDenied,  // the server refuses UserAction::swap
    kick,        // the time for which awaitsKick() has asked is over
};

// Some of the native call states, as the server sends them.
enum NativeCode : int {
    NATIVE_IDLE = 0,
    NATIVE_DIALLING = 2,
    NATIVE_RINGING = 3,
    NATIVE_RINGING_BACK = 4,  // the other party's phone rings
    NATIVE_TALKING = 5,
    NATIVE_HELD = 8,
    NATIVE_SOFT_HELD = 9,  // held for a set-up
    NATIVE_CONFERENCE_HELD = 10,
    NATIVE_CONFERENCE_SOFT_HELD = 11,
    NATIVE_BRIDGED = 18,          // in use at another phone that has the same line
    NATIVE_PICKED_UP = 32,        // somebody else has taken the call
    NATIVE_FORWARDED = 33,        // the call went elsewhere
    NATIVE_FULL_CONFERENCE = 71,  // no party can be added
    NATIVE_DENIED = 127,          // the server refuses what the user has pressed
};
std::optional<AppearanceState> stateOfNativeCode(int code);  // none: the code changes no state

class CallStates {
public:
    // What the table must know about the phone when something happens.
    struct Context {
        int currentCA = NO_BUTTON;   // the appearance whose select lamp is lit
        bool ownSetUpRules = false;  // FEATURE_OWN_SET_UP_RULES is on: the server decides what line keys do in a set-up
        bool exclusion = false;      // FEATURE_EXCLUSION is on: a line key does not tell what the server will do
    };
    using Changed = std::vector<int>;  // indices of call appearances

    void init();  // makes all appearances idle
    // True: the server names the state of each call. A change makes all appearances idle. This has nothing to
    // do with CallModel::nativeMode, in which the phone has no user.
    void SetNativeMode(bool on);
    bool IsNativeSupport() const { return m_native; }

    // `ca` is the index of an appearance in the table. For anything else the answer is CS_IDLE, 0 or NO_BUTTON.
    AppearanceState State(int ca) const { return isOrdinaryButton(ca) ? m_entries[ca].state : CS_IDLE; }
    // The last NativeCode that has set the state; 0 without native call states.
    int SwitchState(int ca) const { return isOrdinaryButton(ca) ? m_entries[ca].nativeCode : 0; }
    // The held call of the set-up whose new call is on `ca`. NO_BUTTON: there is none. With native call states, any
    // button will do as `ca`.
    int PartnerCA(int ca) const;
    bool any(bool (*isMeant)(AppearanceState)) const;  // at least one appearance is in such a state

    // With native call states, UserEvent and SwMsgEvent do nothing; without them, NativeCS does nothing.

    // Notes what the server will do after this key. No state changes yet. False, only for the log: the key makes no
    // sense now.
    bool UserEvent(UserAction action, int ca, const Context& phone);
    // Works out the new states. The result has the appearances whose state has changed.
    Changed SwMsgEvent(LampEvent event, int ca, const Context& phone);
    // Takes a NativeCode for this appearance. True: its state has changed, or the soft keys that suit it.
    bool NativeCS(int code, int ca);
    void ReleaseCA(int ca);  // forgets the call. Call it when the button is no call appearance any more

    // Ask after each event whether the timer for LampEvent::kick must run now. The server may join two calls without
    // changing a lamp: at the end of the timer the table takes them as joined.
    bool awaitsKick() const { return m_awaitsKick; }

private:
    enum class Purpose : uint8_t { none, conference, transfer };

    // What the server will do to a call after the user's last key.
    struct Expectation {
        enum Kind : uint8_t {
            nothing,
            softHold,      // holds it, for a set-up
            swapOut,       // holds it, and resumes the other call of the set-up
            resume,        // resumes it, since the user has given up the set-up
            swapIn,        // resumes it, and holds the other call of the set-up
            join,          // joins it with `partner`: the user has pressed "Conference"
            joinOrSwitch,  // joins it with `partner`, or resumes one of the two: the user has pressed a line key
            takeBack,  // resumes it, or joins it with `partner`: the user has pressed the line key of this held call
            yield,     // holds, ends or joins it: the user has pressed the line key of `partner`, which is held
        } kind = nothing;
        AppearanceState next = CS_IDLE;   // the state that then follows: for softHold to swapIn
        Purpose purpose = Purpose::none;  // of the set-up: for softHold and swapOut
        int partner = NO_BUTTON;          // the other call, for the kinds from `join` to `yield`

        bool isMerge() const { return kind >= join; }
        bool isSoftHold() const { return kind == softHold || kind == swapOut; }
    };

    // A call appearance.
    struct Entry {
        AppearanceState state = CS_IDLE;
        Purpose heldFor = Purpose::none;  // the set-up for which the call is held, also while it is CS_BRIDGED
        bool wasConference = false;       // before it became CS_BRIDGED, or the new call of a set-up
        bool inDoubt = false;             // it counts as the new call of a set-up that may be over already
        Expectation expects;
        int nativeCode = 0;
    };

    // A conference or a transfer that the user sets up.
    struct SetUp {
        // What happens to it now. open: nothing. oneHasGone: the server has ended one of the calls that it joins, and
        // the other becomes the conference. The others say what the user has pressed.
        enum Stage : uint8_t { open, oneHasGone, completing, cancelling, joining, swapping };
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
    void restore(int ca, Changed& changed);  // makes the new call of a set-up an ordinary call
    void clearMerge(int ca);
    void endConferenceSetUp();
    bool countsAsConference(int ca) const;

    // --- In userEvents.cpp: these note what the server will do, and change no state ---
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
    bool vanishAsExpected(int ca, Changed& changed);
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
    Changed kick();

    std::array<Entry, MAX_CAFB> m_entries;
    SetUp m_conference, m_transfer;
    std::array<UserAction, 2> m_lastActions{UserAction::onHook, UserAction::onHook};  // the latest first
    bool m_awaitsKick = false;
    bool m_native = false;
    int m_nativeHeld = NO_BUTTON;  // with native call states: the appearance that is held for a set-up
};
