// The eight rings that are wave files in flash. The phone synthesises missing files.
#pragma once

#include "manager/audio/audio/soundFile.h"

// The user chooses one of the first six. For a priority call, `priority` is played before the chosen ring.
enum class RingTune { first, second, third, fourth, fifth, sixth, intercom, priority };

Samples soundOf(RingTune tune);  // loaded from its file, or synthesised if the file is missing or invalid
int wavRingerLoadFiletoTFFS();   // the entry point of a task that writes the missing or invalid files
