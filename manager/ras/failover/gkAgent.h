// The list of call servers with which the phone may register, and the current position in it. The phone prefers its
// main server, also called the primary one. The others are backup servers.
//
// A server may have several addresses. A server that refuses the phone is marked, and skipped the next time.
#pragma once

#include <optional>
#include <vector>

#include "manager/ras/failover/serverAddresses.h"

class GKAgent {
public:
    static constexpr size_t MAX_SERVERS = 75;

    // Where MoveToNextAddress() goes.
    enum class Advance {
        ROTATE,  // to the next address of the current server, even if it is marked as unreachable
        // The other three go to the server's next address that is not marked as unreachable, or to the next server if
        // all are marked. They differ only if the current address is the server's last one:
        WITHIN_SERVER,   // to its first reachable address; if all are marked, clears the marks first
        TO_NEXT_SERVER,  // to the next server
        TO_NEXT_BACKUP,  // to the next backup server
    };
    // Whether to skip a marked server. Either way its mark is cleared, so it is skipped only once.
    enum class Marked { SKIP, INCLUDE };

    // Adds an address to the server with this identifier, or adds a new server. Ignores the address if it is empty, or
    // if the list is full.
    void AddAddress(const CDSIPAddress& address, const GKIdentifier& identifier, bool makeCurrent);
    void addServer(const CDSIPAddress& address);  // as a new server, which becomes the current one
    bool select(const CDSIPAddress& address);     // makes it the current address; returns false if no server has it

    const std::vector<ServerList>& servers() const { return m_servers; }
    std::vector<CDSIPAddress> addresses() const;  // of all servers
    // Returns whether one of the servers has this address.
    bool isTCPFromIPInAGL(const CDSIPAddress& address) const { return indexOf(address).has_value(); }

    ServerList* currentList();  // the current server; nullptr if the list is empty
    const ServerList* currentList() const;
    size_t currentIndex() const { return m_current; }
    GKIdentifier currentIdentifier() const;  // also MAIN_SERVER if the list is empty
    // Returns the current address of the current server, or std::nullopt if the list is empty or this server is marked.
    std::optional<CDSIPAddress> GetCurrentAddress() const;

    // --- Moving along the list ---
    void MoveToNextAddress(Advance advance);
    // Marks the current address as unreachable, and moves to the server's next address without such a mark. Returns
    // false, and does not move, if this was the last address or all are marked.
    bool nextUnreachedAddress();
    // Moves to the first address of the next server; the first server follows the last one. Skips servers whose
    // identifier is no module id and, with stayWithBackup, main servers. The current server comes last, so this may
    // return true without a change. Returns false if all servers were skipped.
    bool MoveToNextServer(Marked marked, bool stayWithBackup = false);
    // Moves to the next backup server that is not marked. Returns false if there is none.
    bool regtounmarkedBackupServer();
    // Moves to the main server. If that is marked or missing, moves to the first one, and clears its mark.
    void selectPrimary();
    // Moves to the main server, or to another if that is marked. Returns false if there is no server left to try.
    bool restartAtMainServer();

    // --- Marks ---
    void markCurrent();                                      // the current server has refused the phone
    void markCurrentUnreachable();                           // only its current address: it does not answer
    void FindAndMarkGKAddress(const CDSIPAddress& address);  // the server that has this address
    // Clears the marks of the current server and of its addresses. Its first address becomes the current one.
    void clearCurrentMarks();
    void clearAllMarks();  // likewise for all servers; the first server becomes the current one

private:
    std::optional<size_t> indexOf(const CDSIPAddress& address) const;
    template <class Fits>
    bool moveToNext(Fits fits);

    std::vector<ServerList> m_servers;
    size_t m_current = 0;
};
