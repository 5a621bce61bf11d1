// Messages to "tMoam", which writes the black-box log and informs the log server. Do not send reports yourself: the
// functions of core/log/ do.
#pragma once

#include <string>

#include "core/log/logLevel.h"
#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct MaintReportMsg {
    LogLevel level = LogLevel::failure;
    int errorCode = 0;      // errnoGet() for a queue that has failed; with REPORT_TEXT, an errno
    int argument = 0;       // a number that the black box adds to the text; 0: none
    int queue = 0;          // the id of the queue that has failed
    TaskMsgHeader subject;  // the message that the report is about
    std::string text;       // of REPORT_TEXT, BLACK_BOX_TEXT and STARTUP_TEXT
    // postToMaintenance fills in these two.
    std::string task;   // the name of the reporting task
    uint32_t tick = 0;  // when it reported, in hundredths of a second since the start
};
using ReportKind = MessageKind<MaintReportMsg>;

// --- For the log server and the console ---
inline constexpr ReportKind REPORT_UNEXPECTED{mtMAINTREPORT, stREPORTUNEXPECTED};  // a task does not know a message
inline constexpr ReportKind REPORT_SEND_FAILED{mtMAINTREPORT, stREPORTSEND};
inline constexpr ReportKind REPORT_RECEIVE_FAILED{mtMAINTREPORT, stREPORTRECEIVE};
inline constexpr ReportKind REPORT_TEXT{mtMAINTREPORT, stREPORTTEXT};

// --- For the black box: its recent log, and its log of all starts ---
inline constexpr ReportKind BLACK_BOX_TEXT{mtMAINTREPORT, stBLACKBOXTEXT};
inline constexpr ReportKind STARTUP_TEXT{mtMAINTREPORT, stSTARTUPTEXT};

// Prints the last ten reports for the log server. The console's command printErrorLog sends it.
inline constexpr MessageKind<> PRINT_ERROR_LOG{mtMAINTREPORT, stREPORTPRINT};
