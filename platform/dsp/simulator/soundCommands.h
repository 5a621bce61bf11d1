// The audio commands of ./bench, with their replies. None of them blocks: ./bench repeats "spoken" and "heard" until
// the reply is not empty. Times are in seconds of the monotonic clock.
//
//     speak PATH                  starts playing a wave file into the microphone; replies with start time and duration
//     spoken                      replies "yes" when the file has been played
//     listen SECONDS [TRANSDUCER] starts recording what the "handset", "headset" or "speaker" plays, by default the sum
//                                 of all three; replies with the start time and the number of the recording
//     heard NUMBER                replies with the complete recording as a wave file, once
//     audio                       replies with the state of the DSP
#pragma once

#include "platform/simulator/simulatorSocket.h"

std::optional<SimulatorReply> serveSoundCommand(const SimulatorRequest& request);  // std::nullopt for other commands
