// Reports failures to the console, the black box and the log server. The maintenance task "tMoam" writes to the last
// two. Code outside core/ uses eventLog.h.
#pragma once

#include <string>
#include <string_view>

#include "core/messages/to/maintenance.h"
#include "platform/delegates/delegate.h"

// A threshold (logLevel.h): the log server gets the reports below it. 0 if there is no log server or it gets none.
inline Delegate<int()> logServerLevel{"logServerLevel"};

inline bool logServerWants(LogLevel level) {
    return passesThreshold(level, logServerLevel());
}

// Sends the report to "tMoam" regardless of its level, or drops it if the queue is full. `kind` selects the log.
void postToMaintenance(ReportKind kind, MaintReportMsg report);

// Sends the report to all three places, each with its own threshold for the level. `kind` says what has happened, such
// as REPORT_SEND_FAILED.
void logReport(ReportKind kind, const MaintReportMsg& report);

// Truncates a text to the 255 bytes that a report may have.
std::string reportText(std::string_view text);

// Returns the report as a line for the logs.
std::string maintenanceReportText(ReportKind kind, const MaintReportMsg& report);
