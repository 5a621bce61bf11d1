// The parts of the sound hardware that the kernel shows as files. On a desk they are plain files below the phone's
// root.
#pragma once

#include "manager/audio/tuning/tuningParams.h"

void InitializeCSSKernelThreads();  // gives the DSP's services their real-time priority

enum class FrontEndGain { AFEDIGC, AFEIN, AFEOUTGC, AFESIGC };
void writeFrontEndGain(FrontEndGain gain, AFEGainEntry entry);  // nothing for an instance that has no register

void switchHandsetAmplifier(bool on);
