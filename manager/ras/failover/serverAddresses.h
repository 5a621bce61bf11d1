// A ServerList is one call server with its addresses, one of them the current one.
#pragma once

#include <cstddef>
#include <string>
#include <utility>
#include <vector>

#include "core/net/ipAddress.h"

// Names a server. One or two characters are a module id, which begins with the server's kind: 0 for a main server.
using GKIdentifier = std::u16string;

inline const GKIdentifier MAIN_SERVER(1, 0);

class ServerList {
public:
    static constexpr size_t MAX_ADDRESSES = 75;

    ServerList(GKIdentifier identifier, const CDSIPAddress& first);

    const GKIdentifier& identifier() const { return m_identifier; }
    bool hasModuleId() const;  // only then can the kind of the server be told
    bool isOfMainKind() const { return m_identifier.starts_with(MAIN_SERVER); }

    // Adds the address if it is new and there is room. `makeCurrent` also works for an address that is there already.
    void AddAddress(const CDSIPAddress& address, bool makeCurrent);
    std::vector<CDSIPAddress> addresses() const;  // in the order in which they were added
    bool holds(const CDSIPAddress& address) const;
    size_t count() const { return m_addresses.size(); }

    // --- The current address ---
    const CDSIPAddress& currentAddress() const { return m_addresses[m_current].address; }
    bool isAtLastAddress() const { return m_current + 1 == count(); }
    void rewind() { m_current = 0; }
    void rotate() { m_current = (m_current + 1) % count(); }
    // Moves to the next address that is not marked as unreachable. After the last address comes the first one; the
    // current one is tried last. False: all are unreachable.
    bool moveToReachable();
    void markCurrentUnreachable() { m_addresses[m_current].unreachable = true; }
    void clearUnreachable();

    // The phone marks a server that refuses it, or whose certificate it refuses. That may be a mistake, so the phone
    // passes the server over only once.
    void mark() { m_marked = true; }
    bool isMarked() const { return m_marked; }
    bool takeMark() { return std::exchange(m_marked, false); }  // removes the mark; true when there was one
    void resetMarks();  // removes the server's mark, but not those of its addresses, and returns to the first address

    // --- For a server with "TTS", which opens the signalling connection itself ---
    // The window: the three addresses that the phone asks for admission at once, or all if there are fewer.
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
