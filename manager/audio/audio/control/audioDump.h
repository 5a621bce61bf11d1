// What the audio writes into the phone's dump for its developers.
#pragma once

#include "manager/audio/audio/control/mediaStream.h"

void registerAudioDumps();
// Keeps these figures for the next dump. Call it when a stream has begun, and again when it has ended. The keys of the
// stream are left out.
void storeStreamInfo(const StreamParameters& stream, const AudioStats& stats);
