// Signals to a wireless headset, by tones on the headset port, that the phone is ringing, and when it uses the headset.
#pragma once

#include "manager/audio/audio/audioStatus.h"
#include "manager/audio/audioAdaptor.h"

class CHeadsetBiDir {
public:
    static CHeadsetBiDir& getInstance();

    // --- Thread-safe ---
    // Call with each new value of the setting HEADSETBIDIR. 0: no signals; 1: all signals; 2: all except for ringing.
    void SetHeadsetBidDirMode(int mode) { m_mode = mode; }
    bool isEnabled() const { return m_mode != OFF; }

    // --- Only for "tAudio" ---
    void SendTonetoDevice(HeadsetTone tone);  // does nothing if the mode forbids this tone
    // Call when the transducer has changed, unless the wireless headset has requested that. Sends a tone if the phone
    // has started or stopped using the headset.
    void SendCommandToWirelessHeadset(Transducer before, Transducer now);

private:
    enum Mode { OFF = 0, WITHOUT_RING = 2 };

    std::atomic<int> m_mode{OFF};
};
