// The state of every call appearance as the user thinks of it, with conferences and transfers.
//
// A server with native call states names them. With any other the table works them out from the lamps and from what
// the user has pressed: after a key it notes what it expects of the server, and reads the next lamps in that light.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "application/53xx/phone/buttons/buttonIndex.h"

enum AppearanceState : int {
    CS_IDLE,
    CS_DIALING,
    CS_ALERTING,
    CS_ACTIVE,
    CS_CONFERENCE,
    CS_HELD,
    CS_CONF_HELD,
    CS_CONF_DIALING,  // the party to add
    CS_CONF_SETUP,    // connected to that party
    CS_XFER_DIALING,
    CS_XFER_SETUP,
    CS_BRIDGED,  // in use at another phone
};

constexpr bool IsDialingState(AppearanceState state) {  // or the new call of a set-up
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

enum class UserAction {
    conference,
    join,
    transfer,
    complete,
    hold,
    drop,
    clear,
    cancel,
    lineKey,
    offHook,
    onHook,
    swap
};

enum class LampEvent {
    idle,
    active,
    inUseElsewhere,
    proceeding,  // the display has more to say than the digits
    diallingOver,
    softHeld,
    held,
    alerting,
    denied,
    swapDenied,
    kick,  // the server has had its time to show a join
};

// Of the server's native codes, those that the phone asks for by name.
enum NativeCode : int {
    NATIVE_IDLE = 0,
    NATIVE_DIALLING = 2,
    NATIVE_TALKING = 5,
    NATIVE_BRIDGED = 18,
    NATIVE_PICKED_UP = 32,
    NATIVE_FORWARDED = 33,
    NATIVE_FULL_CONFERENCE = 71,
    NATIVE_DENIED = 127,
};
std::optional<AppearanceState> stateOfNativeCode(int code);  // some have no meaning

class CallStates {
public:
    // What the table must know of the phone at an event.
    struct Surroundings {
        int active = NO_BUTTON;      // the appearance whose select lamp is lit
        bool ownSetUpRules = false;  // these two features are on
        bool exclusion = false;
    };
    using Changed = std::vector<int>;

    void init();
    void SetNativeMode(bool on);  // a change empties the table
    bool IsNativeSupport() const { return m_native; }

    // Whatever is no ordinary button is idle.
    AppearanceState State(int ca) const { return isOrdinaryButton(ca) ? m_entries[ca].state : CS_IDLE; }
    int SwitchState(int ca) const { return isOrdinaryButton(ca) ? m_entries[ca].nativeCode : 0; }
    int PartnerCA(int ca) const;  // the one that is held for its set-up, or NO_BUTTON
    bool any(bool (*isMeant)(AppearanceState)) const;

    bool UserEvent(UserAction action, int ca, const Surroundings& phone);  // false: it makes no sense now
    Changed SwMsgEvent(LampEvent event, int ca, const Surroundings& phone);
    bool NativeCS(int code, int ca);  // true: the state has changed
    void ReleaseCA(int ca);           // it is no appearance any more

    // A join whose held party is in use elsewhere may end without any lamp: the owner then sends LampEvent::kick.
    bool awaitsKick() const { return m_awaitsKick; }

private:
    enum class Purpose : uint8_t { none, conference, transfer };

    struct Expectation {
        enum Kind : uint8_t {
            nothing,
            softHold,      // for `purpose`, as `next`
            swapOut,       // the same, by the swap key
            resume,        // as `next`, after a cancelled set-up
            swapIn,        // as `next`
            join,          // with `partner`, by the conference key
            joinOrSwitch,  // by the line key of a third call: the server may join them or change over
            takeBack,      // by its own line key: of the held call,
            giveWay,       // and of the new one
        } kind = nothing;
        AppearanceState next = CS_IDLE;
        Purpose purpose = Purpose::none;
        int partner = NO_BUTTON;

        bool isMerge() const { return kind >= join; }
        bool isSoftHold() const { return kind == softHold || kind == swapOut; }
    };

    struct Entry {
        AppearanceState state = CS_IDLE;
        Purpose heldFor = Purpose::none;  // of one that is held or bridged
        bool wasConference = false;       // of one that is bridged, or the new call of a set-up
        bool inDoubt = false;             // it was taken for the new call of a set-up that may be over already
        Expectation expects;
        int nativeCode = 0;
    };

    struct SetUp {
        enum Stage : uint8_t { open, awaitingDrop, completing, cancelling, joining, swapping };
        bool active = false;
        int heldCA = NO_BUTTON;
        int newCA = NO_BUTTON;
        Stage stage = open;

        void start(int held) { *this = {.active = true, .heldCA = held}; }
        void end() { *this = {}; }
        bool holds(int ca) const { return active && heldCA == ca; }
        bool dials(int ca) const { return active && newCA == ca; }
    };

    // callStates.cpp
    SetUp& setUpFor(Purpose purpose) { return purpose == Purpose::transfer ? m_transfer : m_conference; }
    void enter(int ca, AppearanceState state, Purpose heldFor = Purpose::none, bool wasConference = false);
    void restore(int ca, Changed& changed);  // the new call of a set-up becomes an ordinary one
    void forgetMerge(int ca);
    void endConferenceSetUp();
    bool countsAsConference(int ca) const;

    // userEvents.cpp
    bool anticipate(UserAction action, int ca, const Surroundings& phone);
    bool expectSoftHold(int ca, Purpose purpose);
    bool join();
    bool complete();
    bool cancel(int ca);
    bool pressLineKey(int ca, const Surroundings& phone);
    void pressLineKeyInConferenceSetUp(int ca, AppearanceState resumed);
    void swap(int active);

    // lampEvents.cpp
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
    int m_nativeHeld = NO_BUTTON;
};
