// The audio part of the phone's report: what is in use, written to a file for the board's script to collect.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/rtpLibrary.h"

bool writeAudioReport(AudioDevice device, const RtpParameters& stream);
