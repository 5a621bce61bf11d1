// Calls that this phone has not seen, which the server reports for the log: one that was sent elsewhere, and those
// from the time in which the user was logged off.
#pragma once

#include <optional>

#include "core/messages/to/callLog.h"
#include "platform/octets/octetReader.h"

// Nothing for a damaged record. A missed call has no time of its own.
std::optional<CallLogEntryMsg> readMissedCall(OctetView record);
std::optional<CallLogEntryMsg> readOfflineCall(OctetView record, uint16_t timeFormat);
