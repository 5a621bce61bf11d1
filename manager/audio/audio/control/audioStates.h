// Which transducer carries the call, and how hook and buttons move it.
#pragma once

#include <optional>

#include "manager/audio/audio/audioStatus.h"

// "SHO" and "HandOffHk": the wired handset is lifted meanwhile. "BIS": the built-in speaker.
enum class AudioState {
    OnHkIdle,
    Handset,
    BTHandset,
    BTHandsetSHO,
    Headset,
    BTHeadset,
    HeadsetHandOffHk,
    BTHeadsetSHO,
    BIS,
    BISHandOffHk,
};

enum class HookInput {
    handsetLifted,
    handsetReplaced,
    bluetoothHandsetButton,
    bluetoothHeadsetButton,
    bluetoothOffCradle,
    speakerButton,
    speakerOn,
    speakerOff,
    allOff,  // but the wired handset
    headsetButton,
    headsetOn,
    headsetOff,
};

std::optional<AudioState> nextAudioState(AudioState state, HookInput input);  // none: it stays
Transducer transducerOf(AudioState state);
const char* nameOf(AudioState state);

// A mute lasts only while the user goes on speaking into the same microphone.
bool keepsMute(AudioState from, AudioState to);
