// The call servers that the phone may register with, one of them the current one, and the ways to move along them. The
// phone prefers its main server, also called the primary one. The others are backup servers.
//
// A server may have several addresses. One that refuses the phone is marked, and passed over the next time.
#pragma once

#include <optional>
#include <vector>

#include "manager/ras/failover/serverAddresses.h"

class GKAgent {
public:
    static constexpr size_t MAX_SERVERS = 75;

    // How far MoveToNextAddress() may go.
    enum class Walk {
        ROUND_THE_SERVER,  // to the next address of the current server, also one that has not answered
        // To its next address that is not marked as unreachable; after the last one it begins again. Only when all are
        // marked before the last one is reached, this moves to the next server, too.
        WITHIN_THE_SERVER,
        ON_TO_THE_NEXT_SERVER,  // the same, but from its last address to the next server
        ON_TO_THE_NEXT_BACKUP,  // the same, but passing over main servers
    };
    enum class Marked { PASS_OVER, TRY_TOO };  // PASS_OVER: and remove the marks of the servers that are passed over

    // Adds an address to the server with this identifier, or a new server. An empty address is ignored, and so is one
    // for which there is no room.
    void AddAddress(const CDSIPAddress& address, const GKIdentifier& identifier, bool makeCurrent);
    void addServer(const CDSIPAddress& address);  // adds a server with this address, which becomes the current one
    bool select(const CDSIPAddress& address);     // makes it the current address; false when no server has it

    const std::vector<ServerList>& servers() const { return m_servers; }
    std::vector<CDSIPAddress> addresses() const;  // of all servers
    // Whether one of the servers has this address.
    bool isTCPFromIPInAGL(const CDSIPAddress& address) const { return indexOf(address).has_value(); }

    ServerList* currentList();  // the current server; null when there is none
    const ServerList* currentList() const;
    size_t currentIndex() const { return m_current; }
    GKIdentifier currentIdentifier() const;
    // None when there is no server, or the current one is marked.
    std::optional<CDSIPAddress> GetCurrentAddress() const;

    // --- Moving on ---
    void MoveToNextAddress(Walk walk);
    // Marks the current address as unreachable, and moves to the server's next one. False: it was the last one.
    bool nextUnreachedAddress();
    // Moves on to the next server, and after the last one to the first. stayWithBackup: passes over main servers.
    // False: there is none to move to.
    bool MoveToNextServer(Marked marked, bool stayWithBackup = false);
    bool regtounmarkedBackupServer();  // to the next backup server that is not marked; false when there is none
    void selectPrimary();              // to the main server; removes its mark
    bool restartAtMainServer();        // to the main server, or to the next one if that is marked; false when all are

    // --- Marks ---
    void markCurrent();                                      // marks the current server: it has refused the phone
    void markCurrentUnreachable();                           // marks only its current address: it does not answer
    void FindAndMarkGKAddress(const CDSIPAddress& address);  // marks the server that has this address
    void clearCurrentMarks();                                // of the current server and of all its addresses
    void clearAllMarks();                                    // of all servers; the first one becomes the current one

private:
    std::optional<size_t> indexOf(const CDSIPAddress& address) const;
    template <class Fits>
    bool moveToNext(Fits fits);

    std::vector<ServerList> m_servers;
    size_t m_current = 0;
};
