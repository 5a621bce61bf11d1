// What the speaker may be used for, as the call server's generic options say.
#pragma once

#include "manager/data/dataMgr.h"

enum class SpeakerUse { none, listening, talking };

inline SpeakerUse speakerUse() {
    constexpr int LISTENING_ONLY = 1;
    CDataMgr& store = *CDataMgr::getInstance();
    if (!store.genericOptionBit1Clear())
        return SpeakerUse::none;
    return store.genericOptionMode() == LISTENING_ONLY ? SpeakerUse::listening : SpeakerUse::talking;
}
