// Reset the current volume of the handset or the speaker to its default. The stored volume does not change, and is used
// again after a restart. Called by CDataMgr when the call server requests it.
#pragma once

#include "platform/delegates/delegate.h"

inline Delegate<void()> audioApplyDefaultHandsetVolume{"audioApplyDefaultHandsetVolume"};
inline Delegate<void()> audioApplyDefaultSpeakerVolume{"audioApplyDefaultSpeakerVolume"};
