// Tells a wireless headset, by tones on its wire, that the phone rings and when it is in use.
#pragma once

#include "manager/audio/audio/audioStatus.h"
#include "manager/audio/audioAdaptor.h"

class CHeadsetBiDir {
public:
    static CHeadsetBiDir& getInstance();

    // --- Any task may call these ---
    // Call it with each new value of the setting HEADSETBIDIR. 0: the headset is told nothing; 1: everything; 2: all
    // but a ring.
    void SetHeadsetBidDirMode(int mode) { m_mode = mode; }
    bool isEnabled() const { return m_mode != OFF; }

    // --- Only "tAudio" may call these ---
    void SendTonetoDevice(HeadsetTone tone);  // does nothing if the mode forbids this tone
    // Call it when the transducer has changed, unless the wireless headset has asked for that. Sends a tone if the
    // headset has come into use or gone out of it.
    void SendCommandToWirelessHeadset(Transducer before, Transducer now);

private:
    enum Mode { OFF = 0, WITHOUT_RING = 2 };

    std::atomic<int> m_mode{OFF};
};
