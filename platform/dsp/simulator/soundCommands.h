// The commands of ./bench that concern sound, and their answers. Each is answered at once; ./bench asks again until an
// answer is complete. Times are in seconds of the monotonic clock.
//
//     speak PATH                  begins to play a wave file into the microphone; the time of its start, its length
//     spoken                      "yes" when no such file is being played; until then nothing
//     listen SECONDS [PLACE]      begins to record what the "handset", "headset" or "speaker" plays, or else the
//                                 sum of all three; the time of the start, and the number of the recording
//     heard NUMBER                the recording as a wave file, once; until it is complete nothing
//     audio                       the state of the DSP
#pragma once

#include "platform/simulator/simulatorSocket.h"

std::optional<SimulatorReply> serveSoundCommand(const SimulatorRequest& request);  // none: this is another command
