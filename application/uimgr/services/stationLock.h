// The station lock: a locked phone opens neither contacts, call log, menu nor browser. The call server locks it, or the
// computer of the user.
//
// "tUIMgr" is only told that the state has changed, and then asks for it. So nothing is lost when several changes
// follow each other, or when the queue of "tUIMgr" is full.
#pragma once

#include "core/messages/messageKind.h"

inline constexpr MessageKind<> STATION_LOCK_CHANGED{1001};  // to "tUIMgr"

bool lockStation(bool locked);  // false unlocks. Any task may call. Returns false if "tUIMgr" could not be told.
bool stationIsToBeLocked();     // the state that lockStation() has last asked for; "tUIMgr" follows soon
