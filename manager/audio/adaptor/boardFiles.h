// The audio hardware that the kernel exposes as files. On a PC these are plain files below the phone's root.
#pragma once

#include "manager/audio/tuning/tuningParams.h"

void InitializeCSSKernelThreads();  // sets the real-time priority of the DSP's kernel threads

// The gains of the analogue front end, named as in the tuning files.
enum class FrontEndGain {
    AFEDIGC,   // of the differential inputs
    AFEIN,     // of the inputs; the same in all profiles
    AFEOUTGC,  // of the outputs
    AFESIGC    // of the single-ended inputs
};
// Does nothing if the hardware has no amplifier with the number `entry.instance`.
void writeFrontEndGain(FrontEndGain gain, AFEGainEntry entry);

void switchHandsetAmplifier(bool on);  // required by some profiles of the tuning
