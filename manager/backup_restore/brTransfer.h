// The task "tBackupRestore". It handles the requests of core/messages/to/backup.h one after the other. README.md
// defines the terms.
//
// When another user logs in, several tasks are involved, in this order:
//   1. userIsLeaving() sets the previous user's data aside. "tCallLog" calls it at a log-off, otherwise "tUIMgr"
//      (loginNotifier.h). Then the call log is cleared, and "tBackupRestore" uploads what the server still lacks.
//   2. "tUIMgr" notifies the other tasks of the new user. Contacts and options clear the previous user's data.
//   3. The options request the new user's data from "tBackupRestore": what the phone has kept, and the server's file.
//      "tBackupRestore" first waits until the other tasks have finished step 2.
#pragma once

int tBackupRestore();

void bindBackupDelegates();  // binds userIsLeaving and other delegates; call it once, at startup
