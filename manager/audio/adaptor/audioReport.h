// Writes the audio part of the phone's report into files in "/tmp": the transducer, codec and packet time in use. Then
// a script of the board adds what it knows of the sound hardware.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/rtpLibrary.h"

// False, and logged, when a step has failed. The steps after it are left out.
bool writeAudioReport(AudioDevice device, const RtpParameters& stream);
