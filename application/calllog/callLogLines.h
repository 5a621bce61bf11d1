// The lines that show a logged call, in a list or on a page of its own.
#pragma once

#include "application/calllog/callLogEntry.h"
#include "manager/graphics/line/statusLineRecord.h"

// In these functions, `now` determines which day is today, and how times and dates are formatted.

// Shows name, number or both, depending on the setting CLDISPCONTENT, but neither for a private call (a number with a
// PIN).
StatusLineRecord listLine(const CCallLogEntry& entry, const CallTime& now);
// Shows the name, or the number if there is none. Only for calls that may be redialled, which are never private.
StatusLineRecord redialLine(const CCallLogEntry& entry, const CallTime& now);

// `deleting` is for the page that asks whether to delete the call. Its lines also show an icon for the kind of call.
enum class Purpose { reading, deleting };
// Shows name and number regardless of CLDISPCONTENT, but not those of a private call.
std::vector<StatusLineRecord> detailLines(const CCallLogEntry& entry, const CallTime& now, Purpose purpose);
