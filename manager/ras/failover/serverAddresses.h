// A call server with the list of its addresses, one of which is the current one.
#pragma once

#include <cstddef>
#include <string>
#include <utility>
#include <vector>

#include "core/net/ipAddress.h"

// Identifies a server. If it has one or two characters, it is a module id: the first one is the type of the server, 0
// for a main server.
using GKIdentifier = std::u16string;

inline const GKIdentifier MAIN_SERVER(1, 0);

class ServerList {
public:
    static constexpr size_t MAX_ADDRESSES = 75;

    ServerList(GKIdentifier identifier, const CDSIPAddress& first);

    const GKIdentifier& identifier() const { return m_identifier; }
    bool hasModuleId() const;  // only then is the type of the server known
    bool isOfMainKind() const { return m_identifier.starts_with(MAIN_SERVER); }

    // Adds the address unless the server already has it or the list is full. `makeCurrent` also applies to an existing
    // address.
    void AddAddress(const CDSIPAddress& address, bool makeCurrent);
    std::vector<CDSIPAddress> addresses() const;  // in the order in which they were added
    bool holds(const CDSIPAddress& address) const;
    size_t count() const { return m_addresses.size(); }

    // --- The current address ---
    const CDSIPAddress& currentAddress() const { return m_addresses[m_current].address; }
    bool isAtLastAddress() const { return m_current + 1 == count(); }
    void rewind() { m_current = 0; }
    void rotate() { m_current = (m_current + 1) % count(); }
    // Moves to the next address that is not marked as unreachable. The first address follows the last one, and the
    // current address is considered last. Returns false if all are unreachable.
    bool moveToReachable();
    void markCurrentUnreachable() { m_addresses[m_current].unreachable = true; }
    void clearUnreachable();

    // The phone marks a server that refuses it, or whose certificate it refuses. That may be a mistake, so the phone
    // skips the server only once.
    void mark() { m_marked = true; }
    bool isMarked() const { return m_marked; }
    bool takeMark() { return std::exchange(m_marked, false); }  // clears the mark; returns whether it was set
    // Clears the server's mark, but not those of its addresses, and moves back to the first address.
    void resetMarks();

    // --- For a server with "TTS" (time to service), which opens the signalling connection itself ---
    // The phone sends an admission request to several addresses in parallel. These are called the window: three
    // addresses, or all if there are fewer.
    void startARQWindow() { m_arqWindow = m_current; }  // the window begins at the current address
    void advanceARQWindow();                            // to the next three addresses, if there are more
    void moveToNextARQWindow();  // also makes the first address of the new window the current one
    std::vector<CDSIPAddress> getARQAddresses() const;  // the addresses in the window

private:
    struct ServerAddress {
        CDSIPAddress address;
        bool unreachable = false;
    };

    GKIdentifier m_identifier;
    std::vector<ServerAddress> m_addresses;  // never empty
    size_t m_current = 0;
    size_t m_arqWindow = 0;  // the first address of the window
    bool m_marked = false;
};
