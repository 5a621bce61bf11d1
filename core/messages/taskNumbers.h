// The numbers of the phone's tasks, and the message queue of each. manager/config/taskTable.cpp lists the tasks with
// their names.
#pragma once

enum TaskNumber {
    TASK_PTUNNEL = 1,
    TASK_UIMGR = 3,
    TASK_STATUSAPP = 4,
    TASK_PHONE = 5,
    TASK_CALLLOG = 6,
    TASK_ADDRBK = 7,
    TASK_BACKUPRESTORE = 8,
    TASK_OPTIONS = 9,
    TASK_OPTION_LOGOFF = 10,
    TASK_TOPLINE = 11,
    TASK_WBMONITOR = 12,
    TASK_MODMGR = 13,
    TASK_SUBSCRIBE = 14,
    TASK_AUDIO = 15,
    TASK_PPARSE = 16,
    TASK_CONFIG = 17,
    TASK_ALERT = 18,
    TASK_MOAM = 19,
    TASK_QOS = 20,
    TASK_INSTRUMENT = 21,
    TASK_POWERMANAGER = 22,
    TASK_CRAFT = 23,
    TASK_PIDWAITER = 28,
    TASK_IDLETIMER = 29,
    TASK_REMOTEAPP = 31,
    TASK_WBEVENTLOOP = 32,
    TASK_APPMON = 33,
    TASK_ALSA = 36,
    TASK_SSO = 37,
    TASK_NUMBERS  // not a task: one more than the highest number
};

// The id of the task's message queue. 0: this phone has no such task.
int getTaskMsgQId(int taskNumber);

// Boot calls this for each task before it starts them. Tests call it for the queues that they need.
void setTaskMsgQId(int taskNumber, int queue);
