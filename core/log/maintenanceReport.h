// Reports of failures to the maintenance task, which prints them and passes them on to the log server.
#pragma once

#include <string>
#include <string_view>

#include "core/messages/messages.h"
#include "platform/questions/question.h"

// Reports whose level is below this one are wanted; 0 while no log server is in use.
inline Question<int()> logServerLevel{"logServerLevel"};

// Sends the report if it is wanted; a full queue loses it.
void sendMaintenanceReport(MaintReportMsg& report, MessageSubType subType);

// Whatever its level: for the black-box texts, which have a threshold of their own.
void postToMaintenance(MaintReportMsg& report, MessageSubType subType);

// The text as it fits into a report.
void setReportText(MaintReportMsg& report, std::string_view text);

// What the report says, in the words of the logs.
std::string maintenanceReportText(const MaintReportMsg& report, int subType);
