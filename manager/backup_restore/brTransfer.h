// The task "tBackupRestore". It carries out the requests of core/messages/to/backup.h one after the other, each to its
// end; what is asked for meanwhile waits in its queue.
#pragma once

int tBackupRestore();

void answerBackupQuestions();
