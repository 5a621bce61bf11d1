// Reports failures to the console, the black box and the log server. The maintenance task "tMoam" writes to the last
// two. Code outside core/ reports by eventLog.h.
#pragma once

#include <string>
#include <string_view>

#include "core/messages/to/maintenance.h"
#include "platform/delegates/delegate.h"

// A threshold (logLevel.h): the log server gets the reports below it. 0: there is no log server, or it gets none.
inline Delegate<int()> logServerLevel{"logServerLevel"};

inline bool logServerWants(LogLevel level) {
    return passesThreshold(level, logServerLevel());
}

// Sends the report to "tMoam", whatever its level. `kind` says for which log. It is lost if the queue cannot take it.
void postToMaintenance(ReportKind kind, MaintReportMsg report);

// Sends the report to all three places. Each has a threshold of its own for the level. `kind` tells what has happened,
// such as REPORT_SEND_FAILED.
void logReport(ReportKind kind, const MaintReportMsg& report);

// The first 255 bytes of the text: put no more into a report.
std::string reportText(std::string_view text);

// The report as a line for the logs.
std::string maintenanceReportText(ReportKind kind, const MaintReportMsg& report);
