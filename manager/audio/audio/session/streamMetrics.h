// Tells "tInstrument", which shows a call's quality to the user, what only the stream knows.
#pragma once

#include "manager/audio/audio/audioFormats.h"

// Also clears the figures of the last stream. `mediaEncryption` is a MediaSuite.
void reportNewStream(const AudioFormat& format, int mediaEncryption);
void reportRemoteSilenceSuppression();  // the far end sends nothing while it is silent
