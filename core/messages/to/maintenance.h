// Messages to "tMoam", which writes the black box and reports to the log server. Do not send reports yourself: use the
// functions in core/log/.
#pragma once

#include <string>

#include "core/log/logLevel.h"
#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct MaintReportMsg {
    LogLevel level = LogLevel::failure;
    int errorCode = 0;      // for a failed queue errnoGet() (taskLib.h), with REPORT_TEXT errno
    int argument = 0;       // appended to the text in the black box; 0: none
    int queue = 0;          // the id of the queue that has failed
    TaskMsgHeader subject;  // the message that the report is about
    std::string text;       // only for REPORT_TEXT, BLACK_BOX_TEXT and STARTUP_TEXT
    // Set by postToMaintenance():
    std::string task;   // the name of the reporting task
    uint32_t tick = 0;  // when it reported, in hundredths of a second since startup
};
using ReportKind = MessageKind<MaintReportMsg>;

// --- For the log server and the console ---
inline constexpr ReportKind REPORT_UNEXPECTED{mtMAINTREPORT, stREPORTUNEXPECTED};  // a task got an unknown message
inline constexpr ReportKind REPORT_SEND_FAILED{mtMAINTREPORT, stREPORTSEND};
inline constexpr ReportKind REPORT_RECEIVE_FAILED{mtMAINTREPORT, stREPORTRECEIVE};
inline constexpr ReportKind REPORT_TEXT{mtMAINTREPORT, stREPORTTEXT};

// --- For the recent log and the startup log of the black box ---
inline constexpr ReportKind BLACK_BOX_TEXT{mtMAINTREPORT, stBLACKBOXTEXT};
inline constexpr ReportKind STARTUP_TEXT{mtMAINTREPORT, stSTARTUPTEXT};

// Prints on the console the last ten reports that were meant for the log server. The command printErrorLog sends it.
inline constexpr MessageKind<> PRINT_ERROR_LOG{mtMAINTREPORT, stREPORTPRINT};
