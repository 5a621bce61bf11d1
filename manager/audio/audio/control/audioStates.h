// Which transducer carries the call, and how the hook switch and the buttons change that.
#pragma once

#include <optional>

#include "manager/audio/audio/audioStatus.h"

enum class AudioState {
    OnHkIdle,
    Handset,
    BTHandset,     // the Bluetooth handset
    BTHandsetSHO,  // the same, while the wired handset is lifted, too
    Headset,
    BTHeadset,         // the Bluetooth headset
    HeadsetHandOffHk,  // the wired headset, while the wired handset is lifted, too
    BTHeadsetSHO,      // the Bluetooth headset, while the wired handset is lifted, too
    BIS,               // the built-in speaker
    BISHandOffHk,      // the speaker, while the wired handset is lifted, too
};

// A button switches its transducer on, or off if it is in use.
enum class HookInput {
    handsetLifted,    // the wired handset
    handsetReplaced,  // the wired handset
    bluetoothHandsetButton,
    bluetoothHeadsetButton,
    bluetoothOffCradle,  // leads the call to the Bluetooth handset, or from there back to where it was
    speakerButton,
    speakerOn,
    speakerOff,
    allOff,  // everything except the wired handset
    headsetButton,
    headsetOn,
    headsetOff,
};

std::optional<AudioState> nextAudioState(AudioState state, HookInput input);  // none: nothing changes
Transducer transducerOf(AudioState state);
const char* nameOf(AudioState state);

// Whether a mute outlasts this change: only while the user goes on speaking into the same microphone.
bool keepsMute(AudioState from, AudioState to);
