/*
 * Looks up the next state in a constant table, with a row for the current state and a column for
 * the input, and describes each state by a name and a transducer. Nothing here holds the current
 * state: the caller keeps it and carries out the change. Several states share a transducer and
 * differ only in whether the wired handset is lifted, which decides where the audio goes when that
 * transducer is switched off.
 */
#include "manager/audio/audio/control/audioStates.h"

#include "platform/tables/rowFor.h"

namespace {

using enum AudioState;

// "_H": the wired handset is lifted, too.
constexpr AudioState IDLE = OnHkIdle, HAND = Handset, BTHAND = BTHandset, BTHAND_H = BTHandsetSHO, HEAD = Headset,
                     BTHEAD = BTHeadset, HEAD_H = HeadsetHandOffHk, BTHEAD_H = BTHeadsetSHO, SPKR = BIS,
                     SPKR_H = BISHandOffHk;
// An empty entry means that the input changes nothing, which callers can tell apart from a real
// transition.
constexpr std::nullopt_t STAY = std::nullopt;
// Fixes the number of columns, in the order of HookInput. A row with too many entries does not
// compile, but one with too few is silently filled up with STAY.
constexpr size_t INPUTS = enumeratorCount<HookInput>();

// clang-format off
constexpr std::optional<AudioState> AudioStateTable[][INPUTS] = {
    //              lifted    replaced  BT hand   BT head   cradle    speaker   spk. on   spk. off  all off   headset   hs. on    hs. off
    /* IDLE     */ {HAND,     STAY,     BTHAND,   BTHEAD,   STAY,     SPKR,     SPKR,     STAY,     STAY,     HEAD,     HEAD,     STAY},
    /* HAND     */ {STAY,     IDLE,     BTHAND_H, BTHEAD_H, BTHAND_H, SPKR_H,   STAY,     STAY,     STAY,     HEAD_H,   HEAD_H,   STAY},
    /* BTHAND   */ {HAND,     STAY,     IDLE,     STAY,     STAY,     SPKR,     STAY,     IDLE,     IDLE,     HEAD,     HEAD,     STAY},
    /* BTHAND_H */ {STAY,     BTHAND,   HAND,     STAY,     STAY,     SPKR_H,   STAY,     IDLE,     IDLE,     HEAD_H,   HEAD_H,   STAY},
    /* HEAD     */ {HAND,     STAY,     BTHAND,   BTHEAD,   BTHAND,   SPKR,     STAY,     STAY,     IDLE,     IDLE,     STAY,     IDLE},
    /* BTHEAD   */ {HAND,     STAY,     STAY,     IDLE,     STAY,     SPKR,     STAY,     STAY,     IDLE,     IDLE,     HEAD,     STAY},
    /* HEAD_H   */ {STAY,     HEAD,     BTHAND_H, BTHEAD_H, BTHAND_H, SPKR_H,   STAY,     STAY,     HAND,     HAND,     STAY,     HAND},
    /* BTHEAD_H */ {STAY,     BTHEAD,   STAY,     HAND,     STAY,     SPKR_H,   STAY,     STAY,     HAND,     HAND,     HEAD_H,   STAY},
    /* SPKR     */ {HAND,     STAY,     BTHAND,   BTHEAD,   BTHAND,   IDLE,     STAY,     IDLE,     IDLE,     HEAD,     HEAD,     STAY},
    /* SPKR_H   */ {STAY,     SPKR,     BTHAND_H, BTHEAD_H, BTHAND_H, HAND,     STAY,     STAY,     STAY,     HEAD_H,   HEAD_H,   STAY},
};
// clang-format on

constexpr struct {
    // The rows below, like those of AudioStateTable, stand in the order of AudioState. A new state
    // needs a row at the same position in both.
    const char* name;
    Transducer transducer;
} STATES[] = {
    {"OnHkIdle", Transducer::none},
    {"Handset", Transducer::handset},
    {"BTHandset", Transducer::bluetoothHandset},
    {"BTHandsetSHO", Transducer::bluetoothHandset},
    {"Headset", Transducer::headset},
    {"BTHeadset", Transducer::bluetoothHeadset},
    {"HeadsetHandOffHk", Transducer::headset},
    {"BTHeadsetSHO", Transducer::bluetoothHeadset},
    {"BIS", Transducer::speaker},
    {"BISHandOffHk", Transducer::speaker},
};

}  // namespace

// Example: speakerButton in Handset gives BISHandOffHk. If the handset is then replaced, the
// result is BIS and the call goes on; if the button is pressed again instead, the result is
// Handset.
std::optional<AudioState> nextAudioState(AudioState state, HookInput input) {
    return rowFor(rowFor(AudioStateTable, state), input);
}

Transducer transducerOf(AudioState state) {
    return rowFor(STATES, state).transducer;
}

const char* nameOf(AudioState state) {
    return rowFor(STATES, state).name;
}

// Compares transducers, not states: replacing the handset takes BISHandOffHk to BIS, both on the
// speaker, so the mute stays. Going from BIS to Handset ends it.
bool keepsMute(AudioState from, AudioState to) {
    return transducerOf(from) == transducerOf(to);
}
