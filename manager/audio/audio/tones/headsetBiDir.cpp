/*
 * Filters headset tones by the current mode and derives the active and inactive tones from changes
 * of transducer.
 */
#include "manager/audio/audio/tones/headsetBiDir.h"

#include "core/log/eventLog.h"

CHeadsetBiDir& CHeadsetBiDir::getInstance() {
    static CHeadsetBiDir instance;
    return instance;
}

void CHeadsetBiDir::SendTonetoDevice(HeadsetTone tone) {
    if (!isEnabled() || (tone == HeadsetTone::ring && m_mode == WITHOUT_RING))
        return;
    if (!audioAdaptor().SendToneToHeadset(tone))
        logWarning("CHeadsetBiDir::SendTonetoDevice: doesn't send tone.");
}

void CHeadsetBiDir::SendCommandToWirelessHeadset(Transducer before, Transducer now) {
    // Only a change to or from the headset counts: from speaker to handset both sides are false,
    // and nothing is sent.
    if ((before == Transducer::headset) != (now == Transducer::headset))
        SendTonetoDevice(now == Transducer::headset ? HeadsetTone::active : HeadsetTone::inactive);
}
