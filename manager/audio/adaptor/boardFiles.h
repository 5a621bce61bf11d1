// The parts of the sound hardware that the kernel shows as files. On a PC these are plain files below the
// phone's root.
#pragma once

#include "manager/audio/tuning/tuningParams.h"

void InitializeCSSKernelThreads();  // gives the DSP's services in the kernel their real-time priority

// The gains of the analogue front end, by their names in a tuning file.
enum class FrontEndGain {
    AFEDIGC,   // of the differential inputs
    AFEIN,     // of the inputs; the same in all profiles
    AFEOUTGC,  // of the outputs
    AFESIGC    // of the single-ended inputs
};
// Does nothing when the hardware has no amplifier with the number `entry.instance`.
void writeFrontEndGain(FrontEndGain gain, AFEGainEntry entry);

void switchHandsetAmplifier(bool on);  // the handset's profile in the tuning says whether it is needed
