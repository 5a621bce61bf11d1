// Sends reports of failures to the maintenance task "tMoam", which prints them and informs the log server. For the code
// of core/ alone: other code uses eventLog.h.
#pragma once

#include <string>
#include <string_view>

#include "core/messages/to/maintenance.h"
#include "platform/questions/question.h"

// A threshold (logLevel.h) for what the log server gets. 0: there is no log server.
inline Question<int()> logServerLevel{"logServerLevel"};

inline bool logServerWants(LogLevel level) {
    return passesThreshold(level, logServerLevel());
}

// Sends the report, whatever its level. It is lost when the queue is full.
void postToMaintenance(ReportKind kind, MaintReportMsg report);

// Sends the report to the log server, if that wants it, and writes it into the black box.
void logReport(ReportKind kind, const MaintReportMsg& report);

// The beginning of a text, as much as a report can hold.
std::string reportText(std::string_view text);

// The report as a line for the logs.
std::string maintenanceReportText(ReportKind kind, const MaintReportMsg& report);
