// The commands of ./bench that concern sound, and their answers. Each is answered at once; ./bench asks again until an
// answer is complete. Times are in seconds of the monotonic clock.
//
//     speak PATH                  begins to say the file; the time of its first sample, and its length
//     spoken                      "yes" once the file has been said; until then nothing
//     listen SECONDS [PLACE]      begins a recording; the time of its first sample, and its number
//     heard NUMBER                the recording as a wave file; until it is complete nothing
//     audio                       the state of the DSP
#pragma once

#include "platform/desk/deskDoor.h"

std::optional<DeskAnswer> serveSoundCommand(const DeskRequest& request);  // none: this is another command
