// Which tuning record feeds which block of the DSP, for each transducer.
#pragma once

#include "manager/audio/adaptor/tunedBlocks.h"
#include "manager/audio/audioAdaptor.h"

struct ModeLayout {
    CTuningParams CTuningDeviceSet::*tuning;
    UnitPath path;
    int gainControl;  // the instance of AG3 that the user switches
    std::optional<UnitParameter> sidetone;
    BlockLayout common, band;                // from the device's own records
    BlockLayout profileCommon, profileBand;  // from those of its profile
};

const ModeLayout& layoutOf(AudioDevice device);  // not of none
const BlockLayout& ringerPathLayout();
