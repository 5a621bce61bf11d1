// What the audio adaptor asks of audio control, which lies above it, and the packets that it hands up.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/delegates/delegate.h"

class AudioControlDelegate {
public:
    virtual ~AudioControlDelegate() = default;

    // The DSP hands up each packet that it has made or received. Audio control protects or checks it, then drops it or
    // gives it back by SendPacketToNetwork or SendPacketToDsp. These functions run in the DSP's task and must not wait.
    virtual void audioRtpCallbackToNetwork(OctetView /*packet*/) {}
    virtual void audioRtpCallbackFromNetwork(OctetView /*packet*/, SoundTime /*arrival*/) {}

    // The adaptor asks these under its lock, so the answers must not take any lock.
    virtual AudioDevice deviceOfCalls() { return AudioDevice::none; }  // which transducer the calls use
    virtual int volumeStep(AudioDevice) { return 3; }                  // 0 to 15
    virtual int ringerVolumeStep() { return 8; }                       // 0 to 15
    virtual int handsetEqualize() { return 0; }           // 0 and 1: standard sound; 2: for a hearing aid; 3: amplified
    virtual bool isStarted() { return false; }            // an RTP stream runs
    virtual bool isCallOffHook() { return false; }        // a transducer is in use
    virtual bool isMuteOn() { return false; }             // the microphone is muted
    virtual bool isWaveRingerStarted() { return false; }  // a ring from a sound file plays, or is about to
};

inline Delegate<AudioControlDelegate> audioControlDelegate{"audioControlFacts"};
