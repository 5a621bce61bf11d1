// Decodes the server's records of calls that did not ring at this phone, for the call log: a call that the user has
// just missed, and the calls that were missed or answered while the user was logged off.
#pragma once

#include <optional>

#include "core/messages/to/callLog.h"
#include "platform/octets/octetReader.h"

// Both return std::nullopt for a malformed record. The record of a missed call has no time: the caller adds it.
std::optional<CallLogEntryMsg> readMissedCall(OctetView record);
// `timeFormat`: ServerClock::format(), for the time of the entry.
std::optional<CallLogEntryMsg> readOfflineCall(OctetView record, uint16_t timeFormat);
