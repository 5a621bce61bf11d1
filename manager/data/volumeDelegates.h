// These reset the volume of the handset or the speaker to its default, but not the setting, which applies again after a
// restart. CDataMgr calls them when the call server requests it.
#pragma once

#include "platform/delegates/delegate.h"

inline Delegate<void()> audioApplyDefaultHandsetVolume{"audioApplyDefaultHandsetVolume"};
inline Delegate<void()> audioApplyDefaultSpeakerVolume{"audioApplyDefaultSpeakerVolume"};
