// The elements and parameters of the DSP's hands-free unit that decide what is heard. All others are only stored.
#pragma once

#include <cstdint>

using ElementId = uint16_t;

struct UnitParameter {
    ElementId element;
    uint32_t id;

    auto operator<=>(const UnitParameter&) const = default;
};

inline constexpr ElementId WHOLE_UNIT = 0xFFFE;

// The voice goes to this transducer alone, and its microphone is live. Selecting one applies its stored table.
inline constexpr UnitParameter UNIT_PATH{WHOLE_UNIT, 0x10100};
enum UnitPath : uint32_t { PATH_NONE, PATH_HEADSET, PATH_HANDSET, PATH_HANDS_FREE };
constexpr ElementId storedTableOf(UnitPath path) {
    return path + 3;
}

inline constexpr UnitParameter MICROPHONE_STATE{114, 0x10006};
enum MicrophoneState : uint32_t { MICROPHONE_OPEN = 1, MICROPHONE_MUTED = 3 };

// Gains are linear. One that was never written changes nothing.
inline constexpr int32_t UNITY_GAIN = 0x800;
inline constexpr UnitParameter EARPIECE_GAIN{161, 0xA004};  // of the received voice on handset and headset
inline constexpr UnitParameter SPEAKER_GAIN{37, 0x9008};    // the same on the speaker
inline constexpr UnitParameter TRANSMIT_GAIN{165, 0xA004};  // of microphone and greeting
inline constexpr UnitParameter RING_MELODY_GAIN{34, 0x900A};
inline constexpr UnitParameter RING_WAVE_GAIN{31, 0x9008};
inline constexpr UnitParameter RING_WAVE_OFFSET{106, 0x9008};
inline constexpr UnitParameter RECORDING_GAIN{26, 0x900A};
inline constexpr UnitParameter PLAYBACK_GAIN{28, 0x9008};  // of a greeting in the user's own ear

enum Generator : ElementId {
    GENERATOR_VOICE_PATH = 103,  // on the path's transducer; that of the VoIP unit plays to the far end
    GENERATOR_RING = 143,        // on the speaker, while its amplifier is on
    GENERATOR_FEEDBACK = 144,    // likewise
    GENERATOR_HEADSET = 147,     // on the headset, whatever the path
};
