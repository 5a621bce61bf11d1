// Tells a wireless headset, by tones on its wire, that the phone rings and when it is in use.
#pragma once

#include "manager/audio/audio/audioStatus.h"
#include "manager/audio/audioAdaptor.h"

class CHeadsetBiDir {
public:
    static CHeadsetBiDir& getInstance();

    // --- Any task ---
    void SetHeadsetBidDirMode(int mode) { m_mode = mode; }  // as HEADSETBIDIR has it
    bool isEnabled() const { return m_mode != OFF; }

    // --- "tAudio" ---
    void SendTonetoDevice(HeadsetTone tone);
    void SendCommandToWirelessHeadset(Transducer before, Transducer now);

private:
    enum Mode { OFF = 0, WITHOUT_RING = 2 };

    std::atomic<int> m_mode{OFF};
};
