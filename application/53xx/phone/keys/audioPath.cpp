#include "application/53xx/phone/keys/audioPath.h"

#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/preferredPath.h"
#include "manager/data/setting.h"

void ccms_audio_offhook() {
    if (!audioIsOffHook())
        sendToTask(TASK_AUDIO, prefersHeadset() ? HEADSET_ON : SPEAKER_ON);
}

bool hasNoWayOffHook() {
    constexpr uint8_t SPEAKER_DISABLED = 0x02;
    return !audioIsOffHook() && !prefersHeadset() && (setting<eDATA_GENERICOPTIONS>() & SPEAKER_DISABLED);
}
