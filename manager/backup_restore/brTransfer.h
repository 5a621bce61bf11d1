// The task "tBackupRestore". It carries out the requests of core/messages/to/backup.h one after the other; new ones
// wait in its queue. README.md explains the words.
//
// When the phone gets another user, several tasks take part, in this order:
//   1. userIsLeaving() sets the last user's data aside. "tCallLog" calls it at a log-off, otherwise "tUIMgr"
//      (userHandover.h). Then the call log is emptied, and "tBackupRestore" uploads what the server still lacks.
//   2. "tUIMgr" tells the other tasks of the new user. Contacts and options forget the last user's data.
//   3. The options ask "tBackupRestore" for the new user's data: those that the phone has kept, and the server's file.
//      "tBackupRestore" first gives the others time for step 2.
#pragma once

int tBackupRestore();

void bindBackupDelegates();  // binds userIsLeaving and other delegates of lower folders; call it once, at the start
