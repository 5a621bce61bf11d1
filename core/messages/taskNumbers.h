// The numbers of the phone's tasks, and their message queues. manager/config/taskTable.cpp has the tasks' names. The
// number 24 is taken by pushPort.h.
#pragma once

enum TaskNumber {
    TASK_PTUNNEL = 1,    // logs users in and off, and sends the other tasks' data to the call server
    TASK_UIMGR = 3,      // decides which application has the display and the keys
    TASK_STATUSAPP = 4,  // shows notices and prompts of the phone
    TASK_PHONE = 5,      // the calls and their screen
    TASK_CALLLOG = 6,
    TASK_ADDRBK = 7,  // the contacts
    TASK_BACKUPRESTORE = 8,
    TASK_OPTIONS = 9,         // the menu with the user's options
    TASK_OPTION_LOGOFF = 10,  // logs the user off after they have confirmed it
    TASK_TOPLINE = 11,        // the status line at the top of the display
    TASK_WBMONITOR = 12,      // the browser
    TASK_MODMGR = 13,         // the button modules
    TASK_SUBSCRIBE = 14,      // sends the phone's address to push servers
    TASK_AUDIO = 15,          // the audio of calls
    TASK_PPARSE = 16,         // reports the user's actions to the call server, and executes its commands
    TASK_CONFIG = 17,         // saves the settings, and restarts the phone
    TASK_ALERT = 18,          // rings, and plays the short tones
    TASK_MOAM = 19,           // logs the failures of all tasks, in flash and on the log server
    TASK_QOS = 20,            // reports the quality of calls
    TASK_INSTRUMENT = 21,     // keeps the quality metrics of the current call
    TASK_POWERMANAGER = 22,   // powers button modules and a USB device if the supply suffices
    TASK_CRAFT = 23,          // the menu for administrators
    TASK_PIDWAITER = 28,      // waits for child processes to end
    TASK_IDLETIMER = 29,      // switches off the backlight, and starts the screen saver
    TASK_REMOTEAPP = 31,      // the screens drawn by a small-office call server
    TASK_WBEVENTLOOP = 32,    // loads the pages of the browser
    TASK_APPMON = 33,         // the watchdog of the other tasks
    TASK_ALSA = 36,           // plays the greetings of a call-centre agent
    TASK_SSO = 37,            // single sign-on from the user's computer
    TASK_NUMBERS              // not a task: the size of an array indexed by TaskNumber
};

// Returns the id of the task's message queue, or 0 if the task has none yet or does not exist on this phone.
int getTaskMsgQId(int taskNumber);

// Registers the queue of a task. Boot does this for nearly all tasks before it starts them.
void setTaskMsgQId(int taskNumber, int queue);
