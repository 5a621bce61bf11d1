// What a stream tells "tInstrument" of itself.
#pragma once

#include "manager/audio/audio/audioFormats.h"

void reportNewStream(const AudioFormat& format, int mediaEncryption);  // and the figures of the last one go
void reportRemoteSilenceSuppression();
