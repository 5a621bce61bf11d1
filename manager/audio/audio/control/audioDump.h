// What the audio writes into the phone's dump for its developers.
#pragma once

#include "manager/audio/audio/control/mediaStream.h"

void registerAudioDumps();
void noteStreamForDump(const StreamParameters& stream, const AudioStats& stats);  // for the dump, which hides the keys
