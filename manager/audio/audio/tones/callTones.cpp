/*
 * Starts and stops short tones through the audio adaptor; DTMFOn remembers whether a key tone has
 * to be stopped.
 */
#include "manager/audio/audio/tones/callTones.h"

#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/audio/audioAdaptor.h"

void playKeyTone(std::optional<int> key) {
    constexpr int INDEX_OF_ZERO = 2;
    // Key 0 becomes 2 and '#', key 11, becomes 13. A key pressed on hook stops a running tone
    // instead.
    if (key && audioIsOffHook())
        audioStatus.DTMFOn = audioAdaptor().PlayDTMF(INDEX_OF_ZERO + *key);
    else if (audioStatus.DTMFOn.exchange(false))
        audioAdaptor().StopDTMF();
}

void playZipTone() {
    if (audioIsHeadsetOn() || audioIsSpeakerOn())
        audioAdaptor().PlayOnCallTone(OnCallTone::zip);
}
