// The task "tBackupRestore". It carries out the requests of core/messages/to/backup.h one after the other; new ones
// wait in its queue. README.md explains the words.
//
// When the phone gets another user, five tasks take part, in this order:
//   1. "tUIMgr" (userHandover.h), or at a log-off already "tCallLog", asks userIsLeaving. Its answer sets the last
//      user's data aside. Then the call log is emptied, and this task uploads what the server still lacks.
//   2. "tUIMgr" tells the other tasks of the new user: contacts and options forget the last user's.
//   3. The options have this task return the data that the phone has kept for the new user, and then merge the server's
//      file. Before that, this task waits until the others have done step 2.
#pragma once

int tBackupRestore();

void answerBackupQuestions();  // answers userIsLeaving and other questions of lower folders; call it once, at the start
