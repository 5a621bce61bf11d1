// The lines that show a logged call, in a list or on a page of its own.
#pragma once

#include "application/calllog/callLogEntry.h"
#include "manager/graphics/line/statusLineRecord.h"

// In these functions, `now` determines which day is today, and how times and dates are formatted.

// Shows name, number or both, depending on the setting CLDISPCONTENT. A private call, whose number contains a PIN, only
// gets a general text.
StatusLineRecord listLine(const CCallLogEntry& entry, const CallTime& now);
// Shows the name, or the number if there is none. Only for calls that may be redialled, which are never private.
StatusLineRecord redialLine(const CCallLogEntry& entry, const CallTime& now);

// The page that shows a single call.
enum class DetailPage {
    reading,
    deletion,  // asks whether to delete the call; also shows an icon for the kind of call
};
// Shows name and number regardless of CLDISPCONTENT. A private call only gets a general text.
std::vector<StatusLineRecord> detailLines(const CCallLogEntry& entry, const CallTime& now, DetailPage page);
