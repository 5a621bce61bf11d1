// An agent's greetings on the backup server: the file that describes them, and a recording for each.
#pragma once

#include "application/options/greetings/agentGreetings.h"
#include "manager/backup_restore/backupServer.h"

class GreetingBackup {
public:
    explicit GreetingBackup(BackupServer& server) : m_server(server) {}

    void backUp();                    // reads the server's table first, if that has not been possible yet
    void retrieve();                  // a recording on the phone gives way only to one that has come whole
    bool tryAgain();                  // whichever of them has failed. False: it has failed again
    void deleteRecording(int index);  // the server's; the phone may have a new one in its place by now

private:
    void fail(int text);
    bool hasReadTableOf(const std::string& agent);  // and tries again
    bool hasTaken(const std::string& agent, int index, const AgentGreetings& described);

    BackupServer& m_server;
    std::string m_tableReadOf;       // an agent
    std::string m_unsavedOf;         // an agent whose last backup has failed
    bool m_hasFailed = false;        // the last backup, or the last retrieval
    bool m_isTryingAgain = false;    // of which the agent knows
    bool m_greetingDeleted = false;  // then even a table without any is worth storing
};
