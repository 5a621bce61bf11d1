// The lines that show a logged call in a list, and on a page of its own.
#pragma once

#include "application/calllog/callLogEntry.h"
#include "manager/graphics/line/statusLineRecord.h"

// `now` tells which day is today, and how a time of day is written.
// The setting CLDISPCONTENT chooses name, number or both. A private call shows neither.
StatusLineRecord listLine(const CCallLogEntry& entry, const CallTime& now);
StatusLineRecord redialLine(const CCallLogEntry& entry, const CallTime& now);  // the name, or else the number

// reading: the page only shows the details of the call. deleting: it asks whether to delete the call, and also shows
// the icon for the kind of call.
enum class Purpose { reading, deleting };
std::vector<StatusLineRecord> detailLines(const CCallLogEntry& entry, const CallTime& now, Purpose purpose);
