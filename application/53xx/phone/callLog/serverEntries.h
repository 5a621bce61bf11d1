// Reads calls that did not ring at this phone, which the server reports for the call log: a call that the user has
// missed, and the missed and answered calls from the time in which the user was
// logged off.
#pragma once

#include <optional>

#include "core/messages/to/callLog.h"
#include "platform/octets/octetReader.h"

// Both answer nothing for a damaged record. The record of a missed call holds no time: the caller fills it in.
std::optional<CallLogEntryMsg> readMissedCall(OctetView record);
// `timeFormat`: in which the time of the entry is written (ServerClock::format()).
std::optional<CallLogEntryMsg> readOfflineCall(OctetView record, uint16_t timeFormat);
