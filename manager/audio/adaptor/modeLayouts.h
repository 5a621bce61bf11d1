// Maps the records of the tuning files to the blocks of the DSP, for each transducer.
#pragma once

#include "manager/audio/adaptor/tunedBlocks.h"
#include "manager/audio/audioAdaptor.h"

struct ModeLayout {
    CTuningParams CTuningDeviceSet::*tuning;  // this transducer's part of the tuning
    UnitPath path;                            // selects this transducer in the DSP
    int gainControl;                          // the instance of AG3 that IAudioAdaptor::SetAGC() switches
    std::optional<UnitParameter> sidetone;    // the gain of the sidetone; std::nullopt for the speaker
    // The records for `band` and `profileBand` differ between narrowband and wideband audio.
    BlockLayout common, band;                // blocks tuned by the transducer's own records
    BlockLayout profileCommon, profileBand;  // blocks tuned by the records of the profile in use
};

const ModeLayout& layoutOf(AudioDevice device);  // any but AudioDevice::none
const BlockLayout& ringerPathLayout();           // the blocks between the ringer and the speaker
