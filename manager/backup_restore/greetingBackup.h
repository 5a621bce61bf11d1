// Keeps an agent's greetings on the backup server: a file that describes them, and a file for each recording.
#pragma once

#include <map>

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/storedGreetings.h"

class GreetingBackup {
public:
    explicit GreetingBackup(BackupServer& server) : m_server(server) {}

    // Stores the current agent's greetings in the flash until a backup server has them. If there is a backup server,
    // merges them with the server's, and uploads the result.
    void backUp();
    // Fetches the current agent's greetings from the server. If the server lacks some of the phone's changes, does the
    // same as backUp(). A recording is replaced only by a complete one.
    void retrieve();
    // Repeats the current agent's backup or retrieval if it has failed, and uploads the greetings of absent agents that
    // are still in the flash. Returns false if some of this must be tried again.
    bool tryAgain();

private:
    void deliverShowingProgress(const std::string& agent, const StoredGreetings& greetings);
    void fail(int text);  // shows this text in a pop-up, and schedules a retry
    // Merges the greetings with those on the server, and uploads the result. Returns false on failure.
    bool deliver(const std::string& agent, StoredGreetings greetings);
    // Merges into `greetings` what other phones have changed on the server. `serverGreetings` is what the server has
    // now. Returns false if a change could not be merged.
    bool mergeServerChanges(const std::string& agent, StoredGreetings& greetings,
                            const AgentGreetings& serverGreetings);

    BackupServer& m_server;
    std::map<std::string, AgentGreetings> m_lastOnServer;  // what the server had last, by agent id
    bool m_hasFailed = false;
    bool m_isTryingAgain = false;  // fail() then shows no pop-up, since the agent has already seen one
};
