// Callbacks of the audio adaptor, implemented by audio control in the layer above: they receive RTP packets and return
// the state of the audio.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/delegates/delegate.h"

class AudioControlDelegate {
public:
    virtual ~AudioControlDelegate() = default;

    // Called in the DSP's task for each packet that the DSP has encoded or received; must not block. Audio control
    // protects or checks the packet, then drops it or returns it with SendPacketToNetwork or SendPacketToDsp.
    virtual void audioRtpCallbackToNetwork(OctetView /*packet*/) {}
    virtual void audioRtpCallbackFromNetwork(OctetView /*packet*/, SoundTime /*arrival*/) {}

    // Called under the adaptor's mutex, so implementations must not lock any mutex.
    virtual AudioDevice deviceOfCalls() { return AudioDevice::none; }  // the transducer that calls use
    virtual int volumeStep(AudioDevice) { return 3; }                  // 0 to 15
    virtual int ringerVolumeStep() { return 8; }                       // 0 to 15
    virtual int handsetEqualize() { return 0; }     // 0 and 1: standard; 2: for a hearing aid; 3: amplified
    virtual bool isStarted() { return false; }      // there is an RTP stream
    virtual bool isCallOffHook() { return false; }  // a transducer is in use
    virtual bool isMuteOn() { return false; }
    virtual bool isWaveRingerStarted() { return false; }  // a wave file is ringing, or about to
};

inline Delegate<AudioControlDelegate> audioControlDelegate{"audioControlDelegate"};
