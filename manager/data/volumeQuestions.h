// By these the settings ask the audio for the default volumes, when the call server wants that.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> audioApplyDefaultHandsetVolume{"audioApplyDefaultHandsetVolume"};
inline Question<void()> audioApplyDefaultSpeakerVolume{"audioApplyDefaultSpeakerVolume"};
