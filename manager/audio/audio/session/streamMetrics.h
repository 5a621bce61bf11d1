// Tells "tInstrument", which shows a call's quality to the user, what only the stream knows.
#pragma once

#include "manager/audio/audio/audioFormats.h"

void reportNewStream(const AudioFormat& format, int mediaEncryption);  // also clears the figures of the last stream
void reportRemoteSilenceSuppression();                                 // the far end sends nothing while it is silent
