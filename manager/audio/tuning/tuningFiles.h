// Where the tuning of the transducers comes from: four built-in files, and a patch from the file server.
#pragma once

// Before the audio adaptor is initialised.
void loadBuiltInTuning();
