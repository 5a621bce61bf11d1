// Reads calls that did not ring at this phone. The server reports them for the call log: a call that the user misses
// now, and the calls that were missed or answered while the user was logged off.
#pragma once

#include <optional>

#include "core/messages/to/callLog.h"
#include "platform/octets/octetReader.h"

// Both answer nothing for a damaged record. The record of a missed call holds no time: the caller fills it in.
std::optional<CallLogEntryMsg> readMissedCall(OctetView record);
// `timeFormat` is ServerClock::format(): the entry's time gets this form.
std::optional<CallLogEntryMsg> readOfflineCall(OctetView record, uint16_t timeFormat);
