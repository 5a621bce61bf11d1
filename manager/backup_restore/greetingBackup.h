// An agent's greetings on the backup server: the file that describes them, and a recording for each.
#pragma once

#include <map>

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/keptGreetings.h"

class GreetingBackup {
public:
    explicit GreetingBackup(BackupServer& server) : m_server(server) {}

    void backUp();    // they are on the phone's flash first, and until the server has them
    void retrieve();  // a recording on the phone gives way only to one that has come whole
    bool tryAgain();  // what has failed, also for agents who have left. False: it has failed again

private:
    void store(const std::string& agent, const KeptGreetings& greetings);
    void fail(int text);
    bool hasDelivered(const std::string& agent, KeptGreetings greetings);
    bool hasTakenNews(const std::string& agent, KeptGreetings& greetings, const AgentGreetings& described);

    BackupServer& m_server;
    std::map<std::string, AgentGreetings> m_servers;  // as it has last given or taken them, by agent
    bool m_hasFailed = false;                         // the last backup, or the last retrieval
    bool m_isTryingAgain = false;                     // of which the agent knows
};
