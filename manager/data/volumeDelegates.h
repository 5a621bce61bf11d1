// These set the volume of the handset or the speaker to its default, but not the setting, which counts again after a
// restart. CDataMgr asks them when the call server wants that.
#pragma once

#include "platform/delegates/delegate.h"

inline Delegate<void()> audioApplyDefaultHandsetVolume{"audioApplyDefaultHandsetVolume"};
inline Delegate<void()> audioApplyDefaultSpeakerVolume{"audioApplyDefaultSpeakerVolume"};
