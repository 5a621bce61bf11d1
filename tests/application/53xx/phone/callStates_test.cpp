// Tests the state table, which derives call states from keys and lamps if the server does not send them.
#include "application/53xx/phone/states/callStates.h"

#include <gtest/gtest.h>

#include <random>
#include <variant>

namespace {

using enum LampEvent;
using Key = UserAction;

// A key of the user or a lamp event, with the appearance it concerns; -1 stands with events that
// concern no single one.
struct Step {
    std::variant<Key, LampEvent> event;
    int ca;
};
using Steps = std::vector<Step>;

// Takes the first list by value and extends the copy, so the named sequences can be the start of
// several cases.
Steps operator+(Steps first, const Steps& then) {
    first.insert(first.end(), then.begin(), then.end());
    return first;
}

void play(CallStates& table, const Steps& steps) {
    CallStates::Context phone;
    for (const auto& [event, ca] : steps) {
        // Variants are equal if they hold the same type and the same value, so a key whose number
        // equals that of `active` does not match. The current appearance must be set before the
        // event reaches the table.
        if (event == Step{active}.event)
            phone.currentCA = ca;
        if (const Key* key = std::get_if<Key>(&event))
            table.UserEvent(*key, ca, phone);
        else
            table.SwMsgEvent(std::get<LampEvent>(event), ca, phone);
    }
}

TEST(CallStates, FollowKeysAndLamps) {
    // The second event is needed for a connected call, as a lamp that turns active on an idle
    // appearance means dialling.
    const Steps talking = {{active, 0}, {proceeding, 0}};
    const Steps adding = talking + Steps{{Key::conference, 0}, {softHeld, 0}, {active, 1}};
    const Steps added = adding + Steps{{diallingOver, 1}};
    const Steps joined = added + Steps{{Key::join, 1}, {idle, 0}};
    // The lamps are the same as in `added`. The key alone makes this a transfer, so the table must
    // remember it until the second appearance lights up.
    const Steps transferring = talking + Steps{{Key::transfer, 0}, {softHeld, 0}, {active, 1}, {diallingOver, 1}};
    // The last two columns are the states of appearances 0 and 1. Several cases differ in one
    // step: alerting after held is a reminder and keeps CS_HELD, but alerting without it is a new
    // call. In the last case no key was pressed, and the second active lamp comes before the soft
    // hold, which still counts as the set-up of a conference.
    const struct {
        const char* what;
        Steps steps;
        AppearanceState first, second;
    } cases[] = {
        {"answered", {{alerting, 0}, {active, 0}}, CS_ACTIVE, CS_IDLE},
        {"a held call reminds of itself", talking + Steps{{held, 0}, {alerting, 0}}, CS_HELD, CS_IDLE},
        {"a new call rings where one was", talking + Steps{{alerting, 0}}, CS_ALERTING, CS_IDLE},
        {"bridged in", {{inUseElsewhere, 0}, {active, 0}}, CS_CONFERENCE, CS_IDLE},
        {"dialling the third", adding, CS_HELD, CS_CONF_DIALING},
        {"cancelled", adding + Steps{{Key::cancel, 1}, {idle, 1}, {active, 0}}, CS_ACTIVE, CS_IDLE},
        {"the held party leaves", added + Steps{{idle, 0}}, CS_IDLE, CS_ACTIVE},
        {"joined on the new line", joined, CS_IDLE, CS_CONFERENCE},
        {"joined on the old line", added + Steps{{Key::join, 1}, {idle, 1}, {active, 0}}, CS_CONFERENCE, CS_IDLE},
        {"join denied", added + Steps{{Key::join, 1}, {denied, 1}, {idle, 0}}, CS_IDLE, CS_ACTIVE},
        {"joined with a bridged line", added + Steps{{inUseElsewhere, 0}, {Key::join, 1}, {joinTimeout, -1}},
         CS_BRIDGED, CS_CONFERENCE},
        {"conference held", joined + Steps{{held, 1}}, CS_IDLE, CS_CONF_HELD},
        {"and resumed", joined + Steps{{held, 1}, {active, 1}}, CS_IDLE, CS_CONFERENCE},
        {"one party is left", joined + Steps{{proceeding, 1}}, CS_IDLE, CS_ACTIVE},
        {"transfer connected", transferring, CS_HELD, CS_XFER_SETUP},
        {"swapped", transferring + Steps{{Key::swap, -1}, {softHeld, 1}, {active, 0}}, CS_XFER_SETUP, CS_HELD},
        {"transfer turned into hold", transferring + Steps{{held, 0}}, CS_HELD, CS_ACTIVE},
        {"a set-up of the server's own", talking + Steps{{active, 1}, {softHeld, 0}}, CS_HELD, CS_CONF_DIALING},
    };
    for (const auto& [what, steps, first, second] : cases) {
        CallStates table;
        play(table, steps);
        EXPECT_EQ(table.State(0), first) << what;
        EXPECT_EQ(table.State(1), second) << what;
    }
}

// Also passes invalid button indexes, so that the sanitizers can report out-of-bounds accesses.
TEST(CallStates, AreAllIdleOnceTheLampsAreOutWhateverCameBefore) {
    // The fixed seed gives the same sequences in every run, so the round named in a failure can be
    // repeated.
    std::mt19937 random(13);
    // 0 and 1 stand here twice, so that more events meet on the same two appearances and form
    // set-ups.
    constexpr int INDEXES[] = {NO_BUTTON, 0, 0, 1, 1, 2, NATIVE_BUTTON};
    for (int round = 0; round < 3000; ++round) {
        Steps steps;
        for (int i = 0; i < 30; ++i) {
            const int ca = INDEXES[random() % std::size(INDEXES)];
            // Two of three steps are lamp events on average. The + 1 includes the last value, so
            // joinTimeout and swap must remain the last ones of their enumerations.
            steps.push_back(random() % 3 ? Step{static_cast<LampEvent>(random() % (int(joinTimeout) + 1)), ca}
                                         : Step{static_cast<Key>(random() % (int(Key::swap) + 1)), ca});
        }
        CallStates table;
        play(table, steps + Steps{{idle, 0}, {idle, 1}, {idle, 2}});
        ASSERT_FALSE(table.any([](AppearanceState state) { return state != CS_IDLE; })) << round;
        play(table, {{active, 0}});
        // A conference or transfer that the table still remembered would show here as a set-up
        // state in place of CS_DIALING.
        ASSERT_EQ(table.State(0), CS_DIALING) << "no set-up is left over in round " << round;
    }
}

TEST(CallStates, RememberTheSoftHeldCallOfAServerThatNamesStates) {
    constexpr int SOFT_HELD = 9, CONFERENCE_HELD = 10;
    CallStates table;
    table.SetNativeMode(true);
    // The code comes first and the appearance second, unlike in CCallMgr::NativeCS().
    table.NativeCS(SOFT_HELD, 2);
    table.NativeCS(NATIVE_BRIDGED, 2);
    // The bridged state must not erase the memory of the soft hold, so appearance 2 is still the
    // partner of 0. A held conference, below, does end it.
    EXPECT_EQ(table.PartnerCA(0), 2);
    table.NativeCS(CONFERENCE_HELD, 2);
    EXPECT_EQ(table.PartnerCA(0), NO_BUTTON);
    EXPECT_EQ(table.State(2), CS_CONF_HELD);
}

}  // namespace
