// The module logger: prints a message when its priority reaches what "LMM.config" asks of its module.
#pragma once

enum LMM_ModuleId {
    LMM_DEFAULT_ID = 0,
    LMM_DATAMGR_ID = 1,
    LMM_RAS_ID = 2,
    LMM_BACKUPRESTORE_ID = 3,
    LMM_APPMONITOR_ID = 4,
    LMM_LOGTXT_ID = 5,
    LMM_VPN_ID = 6,
};

enum LMM_Priority {
    LMM_PRIO_WIRE = -1,  // what is said with a peer, without its secrets: off, since a first "LMM.config" asks for 0
    LMM_PRIO_TRACE = 0,
    LMM_PRIO_DEBUG = 1,
    LMM_PRIO_INFO = 2,
    LMM_PRIO_WARN = 3,
    LMM_PRIO_ERR = 4,
    LMM_PRIO_CRITICAL = 5,
};

void LMM_Log(int module, int priority, const char* format, ...) __attribute__((format(printf, 3, 4)));

// Reads "LMM.config" again, after SIGHUP. Not for signal handlers. Tasks may go on logging.
void LMM_Reload(int signal);
