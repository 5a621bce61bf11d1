/*
 * Chooses the headset if OPTAUDIOPATH is 2, or if SYSAUDIOPATH is 0 and an agent is logged in.
 */
#include "manager/audio/audio/preferredPath.h"

#include "manager/audio/audio/audioDelegates.h"
#include "manager/data/setting.h"

bool prefersHeadset() {
    constexpr int HEADSET = 2;
    const bool mayChoose = setting<eDATA_SYSAUDIOPATH>() == 0;
    return setting<eDATA_OPTAUDIOPATH>() == HEADSET || (mayChoose && callsForAudio->isAgentLoggedIn());
}
