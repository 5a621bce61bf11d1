// The call servers that the phone may register with, and the ways to walk through them.
#pragma once

#include <optional>
#include <vector>

#include "manager/ras/failover/serverAddresses.h"

class GKAgent {
public:
    static constexpr size_t MAX_SERVERS = 75;

    enum class Walk {
        ROUND_THE_SERVER,       // its next address, whether reachable or not
        WITHIN_THE_SERVER,      // its next reachable address; all count as reachable again when none is
        ON_TO_THE_NEXT_SERVER,  // the same, but after its last address the next server
        ON_TO_THE_NEXT_BACKUP,  // the same, passing over the main ones
    };
    enum class Marked { PASS_OVER, TRY_TOO };

    // To the server with this identifier, or to a new one. Empty addresses and those beyond the limits are left out.
    void AddAddress(const CDSIPAddress& address, const GKIdentifier& identifier, bool makeCurrent);
    void addServer(const CDSIPAddress& address);  // under the next number, as the current one
    bool select(const CDSIPAddress& address);     // false when no server has it

    const std::vector<ServerList>& servers() const { return m_servers; }
    std::vector<CDSIPAddress> addresses() const;
    bool isTCPFromIPInAGL(const CDSIPAddress& address) const { return indexOf(address).has_value(); }

    ServerList* currentList();  // null without any server
    const ServerList* currentList() const;
    size_t currentIndex() const { return m_current; }
    GKIdentifier currentIdentifier() const;
    std::optional<CDSIPAddress> GetCurrentAddress() const;  // none of a marked server

    void MoveToNextAddress(Walk walk);
    bool nextUnreachedAddress();  // gives the current address up; false when the server has no other
    bool MoveToNextServer(Marked marked, bool stayWithBackup = false);  // the current one is the last to be tried
    bool regtounmarkedBackupServer();
    void selectPrimary();
    bool restartAtMainServer();  // false when all are marked

    void markCurrent();
    void markCurrentUnreachable();
    void FindAndMarkGKAddress(const CDSIPAddress& address);
    void clearCurrentMarks();
    void clearAllMarks();  // and begins with the first server

private:
    std::optional<size_t> indexOf(const CDSIPAddress& address) const;
    template <class Fits>
    bool moveToNext(Fits fits);

    std::vector<ServerList> m_servers;
    size_t m_current = 0;
};
