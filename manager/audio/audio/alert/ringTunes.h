// The eight rings that are wave files. A file on the flash takes the place of the built-in tune.
#pragma once

#include "manager/audio/audio/soundFile.h"

enum class RingTune { first, second, third, fourth, fifth, sixth, intercom, priority };

Samples soundOf(RingTune tune);
int wavRingerLoadFiletoTFFS();  // the body of a task: writes the files that are missing or hold no sound
