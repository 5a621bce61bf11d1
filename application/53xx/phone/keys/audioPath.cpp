#include "application/53xx/phone/keys/audioPath.h"

#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/preferredPath.h"
#include "manager/data/speakerUse.h"

void ccms_audio_offhook() {
    if (!audioIsOffHook())
        sendToTask(TASK_AUDIO, prefersHeadset() ? HEADSET_ON : SPEAKER_ON);
}

bool cannotGoOffHook() {
    return !audioIsOffHook() && !prefersHeadset() && speakerUse() == SpeakerUse::none;
}
