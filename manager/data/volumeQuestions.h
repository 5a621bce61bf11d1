// What the settings ask of the audio: the call server may put volumes back to their defaults.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> audioApplyDefaultHandsetVolume{"audioApplyDefaultHandsetVolume"};
inline Question<void()> audioApplyDefaultSpeakerVolume{"audioApplyDefaultSpeakerVolume"};
