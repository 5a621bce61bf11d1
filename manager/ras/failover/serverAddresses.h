// One call server with its addresses, and which of them the phone is trying.
#pragma once

#include <cstddef>
#include <string>
#include <utility>
#include <vector>

#include "core/net/ipAddress.h"

using GKIdentifier = std::u16string;

inline const GKIdentifier MAIN_SERVER(1, 0);

class ServerList {
public:
    static constexpr size_t MAX_ADDRESSES = 75;

    ServerList(GKIdentifier identifier, const CDSIPAddress& first);

    const GKIdentifier& identifier() const { return m_identifier; }
    bool hasModuleId() const;  // only then can its kind be told
    bool isOfMainKind() const { return m_identifier.starts_with(MAIN_SERVER); }

    void AddAddress(const CDSIPAddress& address, bool makeCurrent);  // a full list stays as it is
    std::vector<CDSIPAddress> addresses() const;
    bool holds(const CDSIPAddress& address) const;
    size_t count() const { return m_addresses.size(); }

    const CDSIPAddress& currentAddress() const { return m_addresses[m_current].address; }
    bool isAtLastAddress() const { return m_current + 1 == count(); }
    void rewind() { m_current = 0; }
    void rotate() { m_current = (m_current + 1) % count(); }
    bool moveToReachable();  // the next one, round the end; false when there is none
    void markCurrentUnreachable() { m_addresses[m_current].unreachable = true; }
    void clearUnreachable();

    // A server that has refused the phone for its extension, its kind or its way through a NAT. It may have been wrong:
    // it is passed over once, and then asked again.
    void mark() { m_marked = true; }
    bool isMarked() const { return m_marked; }
    bool passOver() { return std::exchange(m_marked, false); }
    void resetMarks();  // and begins at its first address again

    // Admission is asked for at three addresses at a time.
    void startARQWindow() { m_arqWindow = m_current; }
    void advanceARQWindow();
    void moveToNextARQWindow();
    std::vector<CDSIPAddress> getARQAddresses() const;

private:
    struct ServerAddress {
        CDSIPAddress address;
        bool unreachable = false;
    };

    GKIdentifier m_identifier;
    std::vector<ServerAddress> m_addresses;  // never empty
    size_t m_current = 0;
    size_t m_arqWindow = 0;
    bool m_marked = false;
};
