// Reports the metrics that only the stream knows to "tInstrument", which keeps the quality metrics of the call.
#pragma once

#include "manager/audio/audio/audioFormats.h"

// Reports codec and encryption of a new stream, and clears the metrics of the previous one. `mediaEncryption` is a
// MediaSuite.
void reportNewStream(const AudioFormat& format, int mediaEncryption);
void reportRemoteSilenceSuppression();  // call when the far end has sent nothing during silence
