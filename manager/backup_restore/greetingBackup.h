// An agent's greetings on the backup server: the file that describes them, and a recording for each.
#pragma once

#include "manager/backup_restore/backupServer.h"

class GreetingBackup {
public:
    explicit GreetingBackup(BackupServer& server) : m_server(server) {}

    void backUp();
    void retrieve();                  // a recording on the phone gives way only to one that has come whole
    void deleteRecording(int index);  // the server's; the phone may have a new one in its place by now

private:
    BackupServer& m_server;
    bool m_greetingDeleted = false;  // then even a table without any is worth storing
};
