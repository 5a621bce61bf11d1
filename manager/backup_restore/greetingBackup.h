// An agent's greetings on the backup server: the file that describes them, and a recording for each.
#pragma once

#include <map>

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/keptGreetings.h"

class GreetingBackup {
public:
    explicit GreetingBackup(BackupServer& server) : m_server(server) {}

    // Keeps the present agent's greetings on the flash, and uploads them, merged with those on the server.
    void backUp();
    // Gets the present agent's greetings from the server. If some of the phone's have not reached the server yet, it
    // merges both. A recording is replaced only by a complete one.
    void retrieve();
    bool tryAgain();  // repeats what has failed, also for absent agents. False: something has failed again

private:
    void store(const std::string& agent, const KeptGreetings& greetings);
    void fail(int text);  // shows this text in a pop-up, and has tryAgain() called within two minutes
    bool deliver(const std::string& agent, KeptGreetings greetings);
    bool takeServerChanges(const std::string& agent, KeptGreetings& greetings, const AgentGreetings& described);

    BackupServer& m_server;
    std::map<std::string, AgentGreetings> m_servers;  // what the server had last, by the agents' ids
    bool m_hasFailed = false;                         // the last backup or retrieval has failed
    bool m_isTryingAgain = false;                     // failures now show no pop-up: the agent has seen one
};
