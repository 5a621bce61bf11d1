// Says which record of the tuning files belongs to which block of the DSP, for each transducer.
#pragma once

#include "manager/audio/adaptor/tunedBlocks.h"
#include "manager/audio/audioAdaptor.h"

struct ModeLayout {
    CTuningParams CTuningDeviceSet::*tuning;  // the part of the tuning that is for this transducer
    UnitPath path;                            // selects this transducer in the DSP
    int gainControl;  // the number of the AG3 block that the user's choice of gain control switches
    std::optional<UnitParameter> sidetone;  // what the user hears of their own voice; none for the speaker
    // The records for `band` and `profileBand` differ between narrowband and wideband voice.
    BlockLayout common, band;                // blocks tuned by the transducer's own records
    BlockLayout profileCommon, profileBand;  // blocks tuned by the records of the profile in use
};

const ModeLayout& layoutOf(AudioDevice device);  // any but AudioDevice::none
const BlockLayout& ringerPathLayout();           // the blocks between rings and the speaker
