// Whether the station is to be locked: by the call server, or by the computer behind the phone.
//
// "tUIMgr" is only told that it has changed, and reads what holds by then: orders that found its queue full do no harm.
#pragma once

#include "core/messages/messageKind.h"

inline constexpr MessageKind<> STATION_LOCK_CHANGED{1001};  // to "tUIMgr"

bool lockStation(bool locked);  // any task may call. False: nobody could be told
bool stationIsToBeLocked();
