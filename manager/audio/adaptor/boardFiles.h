// The parts of the sound hardware that the kernel shows as files. On a PC these are plain files below the
// phone's root.
#pragma once

#include "manager/audio/tuning/tuningParams.h"

void InitializeCSSKernelThreads();  // gives the DSP's services in the kernel their real-time priority

// The gains of the analogue front end, by their names in a tuning file. AFEDIGC and AFESIGC are those of the
// differential and the single-ended inputs, and AFEOUTGC those of the outputs. AFEIN is one more gain of the inputs.
enum class FrontEndGain { AFEDIGC, AFEIN, AFEOUTGC, AFESIGC };
// Does nothing when the hardware has no amplifier with the number `entry.instance`.
void writeFrontEndGain(FrontEndGain gain, AFEGainEntry entry);

void switchHandsetAmplifier(bool on);  // the tuning of each transducer says whether it needs this amplifier
