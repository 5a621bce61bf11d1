// Writes the audio part of the phone's report: the transducer, codec and packet time in use. A script of the board adds
// what it knows of the sound hardware.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/rtpLibrary.h"

bool writeAudioReport(AudioDevice device, const RtpParameters& stream);  // false, and logged, when a part failed
