// Writes the audio part of the phone's report to files in "/tmp": the transducer, codec and packet time in use. A
// script of the board then adds details of the audio hardware.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/rtpLibrary.h"

// Returns false if a step has failed, which is logged. The remaining steps are then skipped.
bool writeAudioReport(AudioDevice device, const RtpParameters& stream);
