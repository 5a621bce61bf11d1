// Tells "tInstrument", which keeps the figures of a call's quality, what only the stream knows.
#pragma once

#include "manager/audio/audio/audioFormats.h"

// Tells codec and encryption of a new stream, and clears the figures of the stream before it. `mediaEncryption` is a
// MediaSuite.
void reportNewStream(const AudioFormat& format, int mediaEncryption);
void reportRemoteSilenceSuppression();  // the far end has turned out to send nothing while it is silent
