// The parameters of the DSP's hands-free unit that affect the audio. The DSP only stores all others.
#pragma once

#include <cstdint>

using ElementId = uint16_t;

struct UnitParameter {
    ElementId element;
    uint32_t id;

    auto operator<=>(const UnitParameter&) const = default;
};

inline constexpr ElementId WHOLE_UNIT = 0xFFFE;

// The transducer for the voice, in both directions. Selecting one also applies the parameter table stored for it.
inline constexpr UnitParameter UNIT_PATH{WHOLE_UNIT, 0x10100};
enum UnitPath : uint32_t { PATH_NONE, PATH_HEADSET, PATH_HANDSET, PATH_HANDS_FREE };
// Returns the number of the transducer's parameter table for p_duasync_StoreTableReq.
constexpr ElementId tableNumberOf(UnitPath path) {
    return path + 3;
}

inline constexpr UnitParameter MICROPHONE_STATE{114, 0x10006};
enum MicrophoneState : uint32_t {
    MICROPHONE_OPEN = 1,
    MICROPHONE_MUTED = 3,  // not sent to the far end, but can still be recorded
};

// Gains are linear. A gain that was never set is treated as UNITY_GAIN.
inline constexpr int32_t UNITY_GAIN = 0x800;
inline constexpr UnitParameter EARPIECE_GAIN{161, 0xA004};  // of the received voice on handset and headset
inline constexpr UnitParameter SPEAKER_GAIN{37, 0x9008};    // of the received voice on the speaker
inline constexpr UnitParameter TRANSMIT_GAIN{165, 0xA004};  // of microphone and greeting
inline constexpr UnitParameter RING_MELODY_GAIN{34, 0x900A};
inline constexpr UnitParameter RING_WAVE_GAIN{31, 0x9008};     // of ringtones from wave files
inline constexpr UnitParameter RING_WAVE_OFFSET{106, 0x9008};  // a second gain of these ringtones; both are multiplied
inline constexpr UnitParameter RECORDING_GAIN{26, 0x900A};     // of the microphone, while an agent records a greeting
inline constexpr UnitParameter PLAYBACK_GAIN{28, 0x9008};      // of a greeting, as the user hears it

// The tone generators of the hands-free unit. The unit UT_VOIP has only the first one.
enum Generator : ElementId {
    GENERATOR_VOICE_PATH = 103,  // plays on the transducer in use; in the unit UT_VOIP, to the far end
    GENERATOR_RING = 143,        // plays on the speaker, while its amplifier is on
    GENERATOR_FEEDBACK = 144,    // plays on the speaker, while its amplifier is on
    GENERATOR_HEADSET = 147,     // plays on the headset, regardless of the transducer in use
};
