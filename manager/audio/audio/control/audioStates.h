// The state machine for the transducer in use, with the hook switch and the buttons as inputs.
#pragma once

#include <optional>

#include "manager/audio/audio/audioStatus.h"

enum class AudioState {
    OnHkIdle,          // on hook
    Handset,           // the wired handset
    BTHandset,         // the Bluetooth handset
    BTHandsetSHO,      // the Bluetooth handset, while the wired handset is lifted, too
    Headset,           // the wired headset
    BTHeadset,         // the Bluetooth headset
    HeadsetHandOffHk,  // the wired headset, while the wired handset is lifted, too
    BTHeadsetSHO,      // the Bluetooth headset, while the wired handset is lifted, too
    BIS,               // the built-in speaker
    BISHandOffHk,      // the speaker, while the wired handset is lifted, too
};

// A button toggles its transducer. When it switches the transducer off, a lifted wired handset takes over; otherwise
// the phone goes on hook. However, the button of one Bluetooth device does nothing while the other one is in use.
enum class HookInput {
    handsetLifted,    // the wired handset is lifted, and takes over
    handsetReplaced,  // the wired handset is replaced: the phone goes on hook, unless another transducer is in use
    bluetoothHandsetButton,
    bluetoothHeadsetButton,
    // Moves the call to the Bluetooth handset, unless a Bluetooth device is already in use. Does nothing on hook.
    bluetoothOffCradle,
    speakerButton,
    speakerOn,  // only if the phone is on hook
    // Goes on hook from BTHandset, BTHandsetSHO and BIS. Does nothing in other states.
    speakerOff,
    // Does what speakerOff does, and also switches off a headset: a lifted wired handset then takes over.
    allOff,
    // The button of the wired headset. If the Bluetooth headset is in use, only switches that off.
    headsetButton,
    headsetOn,   // moves the call to the wired headset, or goes off hook with it
    headsetOff,  // switches off the wired headset: a lifted wired handset then takes over
};

std::optional<AudioState> nextAudioState(AudioState state, HookInput input);  // std::nullopt if nothing changes
Transducer transducerOf(AudioState state);
const char* nameOf(AudioState state);

// Returns whether the user's own mute persists after this change of state: only if the transducer remains the same.
bool keepsMute(AudioState from, AudioState to);
