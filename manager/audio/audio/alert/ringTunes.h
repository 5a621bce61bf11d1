// The eight rings that are wave files on the flash. The phone composes a file that is missing.
#pragma once

#include "manager/audio/audio/soundFile.h"

// The user chooses one of the first six. For a priority call, `priority` sounds briefly before the chosen ring.
enum class RingTune { first, second, third, fourth, fifth, sixth, intercom, priority };

Samples soundOf(RingTune tune);  // from its file; composed if the file is missing or holds no sound
int wavRingerLoadFiletoTFFS();   // the body of a task, which writes the files that are missing or hold no sound
