// These set the volume of the handset or the speaker back to its default until the phone restarts: its setting stays.
// CDataMgr asks them when the call server wants that.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> audioApplyDefaultHandsetVolume{"audioApplyDefaultHandsetVolume"};
inline Question<void()> audioApplyDefaultSpeakerVolume{"audioApplyDefaultSpeakerVolume"};
