// Messages to "tMoam", which writes the black box and tells the log server. The calls of core/log/ send them.
#pragma once

#include <string>

#include "core/log/logLevel.h"
#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct MaintReportMsg {
    LogLevel level = LogLevel::failure;
    int errorCode = 0;
    int argument = 0;
    int queue = 0;
    TaskMsgHeader subject;  // the message that was unexpected, or could not be sent
    std::string text;
    std::string task;   // who reports, and when: filled in on the way
    uint32_t tick = 0;  //
};
using ReportKind = MessageKind<MaintReportMsg>;

inline constexpr ReportKind REPORT_UNEXPECTED{mtMAINTREPORT, stREPORTUNEXPECTED};
inline constexpr ReportKind REPORT_SEND_FAILED{mtMAINTREPORT, stREPORTSEND};
inline constexpr ReportKind REPORT_RECEIVE_FAILED{mtMAINTREPORT, stREPORTRECEIVE};
inline constexpr ReportKind REPORT_TEXT{mtMAINTREPORT, stREPORTTEXT};
inline constexpr ReportKind BLACK_BOX_TEXT{mtMAINTREPORT, stBLACKBOXTEXT};
inline constexpr ReportKind STARTUP_TEXT{mtMAINTREPORT, stSTARTUPTEXT};
inline constexpr MessageKind<> PRINT_ERROR_LOG{mtMAINTREPORT, stREPORTPRINT};
