// What the audio adaptor needs of audio control, which lies above it.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/questions/question.h"

class AudioControlFacts {
public:
    virtual ~AudioControlFacts() = default;

    // The packets of the running session, on the DSP's own task: wait for nothing.
    virtual void audioRtpCallbackToNetwork(OctetView) {}
    virtual void audioRtpCallbackFromNetwork(OctetView, SoundTime) {}

    // Asked under the adaptor's lock: the answers take none.
    virtual AudioDevice deviceOfCalls() { return AudioDevice::none; }
    virtual int volumeStep(AudioDevice) { return 3; }  // 0 to 15
    virtual int ringerVolumeStep() { return 8; }       // 0 to 15
    virtual int handsetEqualize() { return 0; }        // 0 for none
    virtual bool isStarted() { return false; }         // a call's stream
    virtual bool isCallOffHook() { return false; }
    virtual bool isMuteOn() { return false; }
    virtual bool isWaveRingerStarted() { return false; }
};

inline Question<AudioControlFacts> audioControlFacts{"audioControlFacts"};
