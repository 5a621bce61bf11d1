// What the call server lets the user do with the phone's speaker, by the bits of the setting GENERICOPTIONS.
#pragma once

#include "manager/data/dataMgr.h"

enum class SpeakerUse {
    none,
    listening,  // the microphone beside it stays off
    talking,
};

inline SpeakerUse speakerUse() {
    constexpr int LISTENING_ONLY = 1;
    CDataMgr& store = *CDataMgr::getInstance();
    if (!store.genericOptionBit1Clear())
        return SpeakerUse::none;
    return store.genericOptionMode() == LISTENING_ONLY ? SpeakerUse::listening : SpeakerUse::talking;
}
