// The module logger: prints traces for developers on the console. The file "LMM.config" on the phone sets the lowest
// priority that each module prints, LMM_PRIO_TRACE by default. A module that is not in the file prints nothing.
#pragma once

enum LMM_ModuleId {
    // 1, 3 and 4 are currently unused.
    LMM_DEFAULT_ID = 0,  // which pages the browser loads
    LMM_DATAMGR_ID = 1,
    LMM_RAS_ID = 2,  // the messages between the phone and the call server
    LMM_BACKUPRESTORE_ID = 3,
    LMM_APPMONITOR_ID = 4,
    LMM_LOGTXT_ID = 5,  // what the event log prints (eventLog.h)
    LMM_VPN_ID = 6,     // the messages between the phone and the VPN gateway
};

enum LMM_Priority {
    LMM_PRIO_WIRE = -1,  // messages to and from servers, without their secrets; not printed by default
    LMM_PRIO_TRACE = 0,
    LMM_PRIO_DEBUG = 1,
    LMM_PRIO_INFO = 2,
    LMM_PRIO_WARN = 3,
    LMM_PRIO_ERR = 4,
    LMM_PRIO_CRITICAL = 5,
};

// Prints one line of at most 1023 characters. `module` is an LMM_ModuleId, `priority` an LMM_Priority.
void LMM_Log(int module, int priority, const char* format, ...) __attribute__((format(printf, 3, 4)));

// Reads "LMM.config" again; without that file, LMM_Log prints nothing from then on. Called after the signal SIGHUP, but
// not from a signal handler. `signal` is only printed.
void LMM_Reload(int signal);
