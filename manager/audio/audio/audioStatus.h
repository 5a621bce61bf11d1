// The state of the audio that other tasks may read. Outside of this library they do so by audioQueries.h.
#pragma once

#include <atomic>
#include <cstdint>

enum class Transducer { none, handset, headset, speaker, bluetoothHandset, bluetoothHeadset };

struct AudioStatus {
    // The default volumes, as steps.
    static constexpr int NOMINAL_EARPIECE_VOLUME = 3;  // of handset and headset
    static int nominalSpeakerVolume();

    // Only "tAudio" changes these.
    std::atomic<Transducer> transducer{Transducer::none};
    std::atomic<bool> AudioStarted{false};  // an RTP stream runs
    std::atomic<bool> MuteOn{false};
    std::atomic<bool> DTMFOn{false};  // a dial key that gives a tone is held down; the tone may be over

    std::atomic<uint32_t> packetsReceived{0};  // since the last audioTakeEventCount(); the DSP's task counts them

    // Any task may change these, by audioQueries.h and alerter.h. Volumes are steps from 0, which is soft, not silent.
    // But RingerVolStep is also 0 while the ringer is off.
    std::atomic<int> HandsetVolStep{0}, HeadsetVolStep{0}, LoudspeakerVolStep{0}, RingerVolStep{0};
    std::atomic<bool> handsetAgc{false}, headsetAgc{false}, speakerAgc{false};
};

inline AudioStatus audioStatus;
