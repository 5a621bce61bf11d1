// The audio's part of the phone's debug dump.
#pragma once

#include "manager/audio/audio/control/mediaStream.h"

void registerAudioDumps();
// Stores the parameters and statistics of a stream for the next dump, without the keys. Call when a stream has started,
// and again when it has stopped.
void storeStreamInfo(const StreamParameters& stream, const AudioStats& stats);
