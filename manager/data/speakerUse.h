// How the call server lets the user use the phone's speaker, according to the setting GENERICOPTIONS.
#pragma once

#include "manager/data/dataMgr.h"

enum class SpeakerUse {
    none,
    listening,  // the microphone stays off
    talking,
};

inline SpeakerUse speakerUse() {
    constexpr int LISTENING_ONLY = 1;
    CDataMgr& store = *CDataMgr::getInstance();
    if (!store.genericOptionBit1Clear())  // the bit disables the speaker
        return SpeakerUse::none;
    return store.genericOptionMode() == LISTENING_ONLY ? SpeakerUse::listening : SpeakerUse::talking;
}
