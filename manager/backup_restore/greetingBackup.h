// An agent's greetings on the backup server: the file that describes them, and a recording for each.
#pragma once

#include <map>

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/storedGreetings.h"

class GreetingBackup {
public:
    explicit GreetingBackup(BackupServer& server) : m_server(server) {}

    // Keeps the present agent's greetings on the flash until a backup server has them. If the phone has such a server,
    // merges them with the server's, and uploads the result.
    void backUp();
    // Gets the present agent's greetings from the server. If the server lacks some of the phone's changes, does
    // what backUp() does. A recording is replaced only by a complete one.
    void retrieve();
    // Repeats the present agent's backup or retrieval if it has failed, and uploads the greetings that the phone still
    // keeps for absent agents. False: some of this must be tried again.
    bool tryAgain();

private:
    void deliverShowingProgress(const std::string& agent, const StoredGreetings& greetings);
    void fail(int text);  // shows this text in a pop-up, and has tryAgain() called later
    // Merges the greetings with those on the server, and uploads the result. False: that has failed.
    bool deliver(const std::string& agent, StoredGreetings greetings);
    // Brings into `greetings` what other phones have changed on the server. `described` is what the server has now.
    // False: some change could not be taken over.
    bool mergeServerChanges(const std::string& agent, StoredGreetings& greetings, const AgentGreetings& described);

    BackupServer& m_server;
    std::map<std::string, AgentGreetings> m_servers;  // what the server had last, by the agents' ids
    bool m_hasFailed = false;                         // the last backup or retrieval has failed
    bool m_isTryingAgain = false;                     // fail() shows no pop-up: the agent has seen one
};
