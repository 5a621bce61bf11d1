// What ./bench asks about sound. Each is answered at once; the waiting is the asker's.
//
//     speak PATH                  the time of its first sample, and its length, in seconds
//     spoken                      "yes" once it has all been said
//     listen SECONDS [PLACE]      the time of its first sample, and the recording's number
//     heard NUMBER                a wave file; nothing until it is complete
//     audio                       the state of the DSP
#pragma once

#include "platform/desk/deskDoor.h"

std::optional<DeskAnswer> serveSoundCommand(const DeskRequest& request);  // none for a command that is not one of these
