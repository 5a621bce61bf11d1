// The call servers that the phone may register with, one of them the current one, and the ways to move along them. The
// phone prefers its main server, also called the primary one. The others are backup servers.
//
// A server may have several addresses. A server that refuses the phone is marked, and passed over the next time.
#pragma once

#include <optional>
#include <vector>

#include "manager/ras/failover/serverAddresses.h"

class GKAgent {
public:
    static constexpr size_t MAX_SERVERS = 75;

    // How far MoveToNextAddress() may go.
    enum class Walk {
        ROUND_THE_SERVER,  // to the next address of the current server, also one that is marked as unreachable
        // The other three go to the server's next address without that mark, or to the next server if all have it. Only
        // from the server's last address do they go different ways:
        WITHIN_THE_SERVER,      // to its first address without that mark; if all are marked, removes the marks first
        ON_TO_THE_NEXT_SERVER,  // to the next server
        ON_TO_THE_NEXT_BACKUP,  // to the next backup server
    };
    // What to do with a marked server. Either way it loses its mark, so it is passed over only once.
    enum class Marked { PASS_OVER, TRY_TOO };

    // Adds an address to the server with this identifier, or a new server. An empty address is ignored, and so is one
    // for which there is no room.
    void AddAddress(const CDSIPAddress& address, const GKIdentifier& identifier, bool makeCurrent);
    void addServer(const CDSIPAddress& address);  // AddAddress for a new server, which becomes the current one
    bool select(const CDSIPAddress& address);     // makes it the current address; false when no server has it

    const std::vector<ServerList>& servers() const { return m_servers; }
    std::vector<CDSIPAddress> addresses() const;  // of all servers
    // Whether one of the servers has this address.
    bool isTCPFromIPInAGL(const CDSIPAddress& address) const { return indexOf(address).has_value(); }

    ServerList* currentList();  // the current server; null when there is none
    const ServerList* currentList() const;
    size_t currentIndex() const { return m_current; }
    GKIdentifier currentIdentifier() const;  // MAIN_SERVER also when there is no server
    // The current address of the current server. None when there is no server, or this server is marked.
    std::optional<CDSIPAddress> GetCurrentAddress() const;

    // --- Moving on ---
    void MoveToNextAddress(Walk walk);
    // Marks the current address as unreachable, and moves to the server's next address without such a mark. False: it
    // has not moved, since this was the last address, or all are marked.
    bool nextUnreachedAddress();
    // Moves on to the first address of the next server; after the last server comes the first. Passes over servers
    // whose identifier does not tell their kind and, with stayWithBackup, over main servers. The current server
    // comes last: true also when only the current server is left. False: all are passed over, and the current server
    // stays.
    bool MoveToNextServer(Marked marked, bool stayWithBackup = false);
    bool regtounmarkedBackupServer();  // to the next backup server that is not marked; false when there is none
    void selectPrimary();  // to the main server; if that is marked or missing, to the first one, which loses its mark
    bool restartAtMainServer();  // to the main server, or to another if that is marked; false: no server is left to try

    // --- Marks ---
    void markCurrent();                                      // marks the current server: it has refused the phone
    void markCurrentUnreachable();                           // marks only its current address: it does not answer
    void FindAndMarkGKAddress(const CDSIPAddress& address);  // marks the server that has this address
    // Removes the marks of the current server and of its addresses. Its first address becomes the current one.
    void clearCurrentMarks();
    void clearAllMarks();  // does so for all servers; the first server becomes the current one

private:
    std::optional<size_t> indexOf(const CDSIPAddress& address) const;
    template <class Fits>
    bool moveToNext(Fits fits);

    std::vector<ServerList> m_servers;
    size_t m_current = 0;
};
