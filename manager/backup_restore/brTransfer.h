// The task "tBackupRestore". It carries out the requests of core/messages/to/backup.h one after the other, each to its
// end; what is asked for meanwhile waits in its queue.
//
// When the phone gets another user, five tasks do a part each, in this order:
//   1. "tUIMgr" (loginNotice.h), or at a log-off already "tCallLog", asks userIsLeaving to set the last one's data
//      aside, and then forgets his calls. This task delivers what he has left.
//   2. "tUIMgr" tells the others of the new one: contacts and options forget those of the last.
//   3. The options have this task return what the new one has left here, and fetch the server's. It first lets the
//      others catch up.
#pragma once

int tBackupRestore();

void answerBackupQuestions();
