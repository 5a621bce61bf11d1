// Reports of failures to the maintenance task, which prints them and passes them on to the log server.
#pragma once

#include <string>
#include <string_view>

#include "core/messages/to/maintenance.h"
#include "platform/questions/question.h"

// Reports whose level is below this one are wanted; 0 while no log server is in use.
inline Question<int()> logServerLevel{"logServerLevel"};

inline bool logServerWants(LogLevel level) {
    return passesThreshold(level, logServerLevel());
}

// Whatever its level; a full queue loses it.
void postToMaintenance(ReportKind kind, MaintReportMsg report);

// To the log server, if that wants it, and to the black box.
void logReport(ReportKind kind, const MaintReportMsg& report);

// As much of a text as a report takes.
std::string reportText(std::string_view text);

// What the report says, in the words of the logs.
std::string maintenanceReportText(ReportKind kind, const MaintReportMsg& report);
