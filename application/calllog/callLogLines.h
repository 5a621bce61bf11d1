// How a logged call is written in a list, and on a page of its own.
#pragma once

#include "application/calllog/callLogEntry.h"
#include "manager/graphics/line/statusLineRecord.h"

// `now` says which day is today, and how times are written.
StatusLineRecord listLine(const CCallLogEntry& entry, const CallTime& now);  // name, number or both: CLDISPCONTENT
StatusLineRecord redialLine(const CCallLogEntry& entry, const CallTime& now);

enum class Purpose { reading, deleting };
std::vector<StatusLineRecord> detailLines(const CCallLogEntry& entry, const CallTime& now, Purpose purpose);
