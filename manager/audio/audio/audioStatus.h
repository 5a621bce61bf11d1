// The state of the audio, which other tasks may read. Code outside this folder uses audioQueries.h for it.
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
    std::atomic<bool> AudioStarted{false};  // there is an RTP stream
    std::atomic<bool> MuteOn{false};
    std::atomic<bool> DTMFOn{false};  // a dial key with a tone is held down; the tone may have ended

    std::atomic<uint32_t> packetsReceived{0};  // since the last audioTakeEventCount(); counted by the DSP's task

    // Any task may change these, through audioQueries.h and alerter.h. Volumes are steps from 0, which is quiet but
    // audible. RingerVolStep is also 0 while the ringer is off.
    std::atomic<int> HandsetVolStep{0}, HeadsetVolStep{0}, LoudspeakerVolStep{0}, RingerVolStep{0};
    std::atomic<bool> handsetAgc{false}, headsetAgc{false}, speakerAgc{false};
};

inline AudioStatus audioStatus;
