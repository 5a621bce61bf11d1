// The numbers of the phone's tasks, and the message queue of each. manager/config/taskTable.cpp lists the tasks with
// their names. The number 24 is taken, too: pushPort.h has it.
#pragma once

enum TaskNumber {
    TASK_PTUNNEL = 1,    // logs users in and off, and sends the other tasks' data to the call server
    TASK_UIMGR = 3,      // decides which application has the display and the keys
    TASK_STATUSAPP = 4,  // shows notices and questions of the phone
    TASK_PHONE = 5,      // the calls and their screen
    TASK_CALLLOG = 6,
    TASK_ADDRBK = 7,  // the contacts
    TASK_BACKUPRESTORE = 8,
    TASK_OPTIONS = 9,         // the menu with the options of the user
    TASK_OPTION_LOGOFF = 10,  // logs the user off when they have confirmed that
    TASK_TOPLINE = 11,        // the status line at the top of the display
    TASK_WBMONITOR = 12,      // the browser
    TASK_MODMGR = 13,         // the button modules
    TASK_SUBSCRIBE = 14,      // tells push servers where the phone is
    TASK_AUDIO = 15,          // the sound of calls
    TASK_PPARSE = 16,         // tells the call server what the user does, and obeys the server
    TASK_CONFIG = 17,         // saves the settings, and restarts the phone
    TASK_ALERT = 18,          // rings, and plays the short tones
    TASK_MOAM = 19,           // logs the failures of all tasks, on the flash and at the log server
    TASK_QOS = 20,            // reports on the quality of a call
    TASK_INSTRUMENT = 21,     // keeps the figures about the quality of a call
    TASK_POWERMANAGER = 22,   // gives button modules and a USB device power if there is enough
    TASK_CRAFT = 23,          // the menu for administrators
    TASK_PIDWAITER = 28,      // waits for child processes to end
    TASK_IDLETIMER = 29,      // switches the light off, and starts the screen saver
    TASK_REMOTEAPP = 31,      // the screens that a call server for small offices draws
    TASK_WBEVENTLOOP = 32,    // loads the pages of the browser
    TASK_APPMON = 33,         // watches whether the other tasks still work
    TASK_ALSA = 36,           // plays the greetings of a call-centre agent
    TASK_SSO = 37,            // lets the computer behind the phone log its user in
    TASK_NUMBERS              // not a task: one more than the highest number
};

// The id of the task's message queue. 0: the task has none yet, or does not run in this phone.
int getTaskMsgQId(int taskNumber);

// Call it when a task's queue has been made. Boot does so for nearly all tasks, before it starts them.
void setTaskMsgQId(int taskNumber, int queue);
