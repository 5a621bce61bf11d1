// The state of the audio that other tasks may read. Outside of this library they do so by audioQueries.h.
#pragma once

#include <atomic>
#include <cstdint>

enum class Transducer { none, handset, headset, speaker, bluetoothHandset, bluetoothHeadset };

struct AudioStatus {
    static constexpr int NOMINAL_EARPIECE_VOLUME = 3;
    static int nominalSpeakerVolume();

    // Only "tAudio" changes these.
    std::atomic<Transducer> transducer{Transducer::none};
    std::atomic<bool> AudioStarted{false};
    std::atomic<bool> MuteOn{false};
    std::atomic<bool> DTMFOn{false};

    std::atomic<uint32_t> packetsReceived{0};

    std::atomic<int> HandsetVolStep{0}, HeadsetVolStep{0}, LoudspeakerVolStep{0}, RingerVolStep{0};
    std::atomic<bool> handsetAgc{false}, headsetAgc{false}, speakerAgc{false};
};

inline AudioStatus audioStatus;
