// Which transducer carries the call, and how the hook switch and the buttons change that.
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

// A button switches its transducer on. If the transducer is in use, the button switches it off: a lifted wired handset
// then takes over, or else the phone goes on hook. But the button of one Bluetooth device does nothing while the other
// one is in use.
enum class HookInput {
    handsetLifted,    // the wired handset leaves its cradle, and takes over
    handsetReplaced,  // the wired handset is back: the phone goes on hook, unless another transducer is in use
    bluetoothHandsetButton,
    bluetoothHeadsetButton,
    // Leads the call to the Bluetooth handset, unless a Bluetooth device has it already. Does nothing on hook.
    bluetoothOffCradle,
    speakerButton,
    speakerOn,   // only if the phone is on hook
    speakerOff,  // puts the phone on hook from BTHandset, BTHandsetSHO and BIS; other states stay
    allOff,  // does what speakerOff does, and also ends the use of a headset: a lifted wired handset then takes over
    headsetButton,  // of the wired headset. If the Bluetooth headset is in use, it only switches that off
    headsetOn,      // leads the call to the wired headset, or takes the phone off hook with it
    headsetOff,     // ends the use of the wired headset: a lifted wired handset then takes over
};

std::optional<AudioState> nextAudioState(AudioState state, HookInput input);  // none: nothing changes
Transducer transducerOf(AudioState state);
const char* nameOf(AudioState state);

// Whether the user's own mute goes on after this change of state: only if the transducer stays the same.
bool keepsMute(AudioState from, AudioState to);
