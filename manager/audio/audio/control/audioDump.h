// What the audio writes into the phone's dump.
#pragma once

#include "manager/audio/audio/control/mediaStream.h"

void registerAudioDumps();
void noteStreamForDump(const StreamParameters& stream, const AudioStats& stats);  // the last one; without its keys
