/*
 * Keeps a server's addresses in the order of arrival, with two separate positions in them: the
 * current address and the start of the ARQ window. Both wrap around with a modulo by count(),
 * which is never zero because the constructor puts in the first address and none is removed.
 */
#include "manager/ras/failover/serverAddresses.h"

#include <algorithm>

namespace {
constexpr size_t ARQ_WINDOW = 3;
}

ServerList::ServerList(GKIdentifier identifier, const CDSIPAddress& first)
    : m_identifier(std::move(identifier)), m_addresses{{first}} {}

bool ServerList::hasModuleId() const {
    return m_identifier.size() == 1 || m_identifier.size() == 2;
}

void ServerList::AddAddress(const CDSIPAddress& address, bool makeCurrent) {
    const size_t index = std::ranges::find(m_addresses, address, &ServerAddress::address) - m_addresses.begin();
    // A known address has a lower index, so it can become the current one even if the list is
    // full.
    if (index == MAX_ADDRESSES)
        return;
    if (index == count())
        m_addresses.push_back({address});
    if (makeCurrent)
        m_current = index;
}

std::vector<CDSIPAddress> ServerList::addresses() const {
    std::vector<CDSIPAddress> all;
    for (const ServerAddress& entry : m_addresses)
        all.push_back(entry.address);
    return all;
}

bool ServerList::holds(const CDSIPAddress& address) const {
    return std::ranges::find(m_addresses, address, &ServerAddress::address) != m_addresses.end();
}

bool ServerList::moveToReachable() {
    for (size_t step = 1; step <= count(); step++) {
        if (const size_t index = (m_current + step) % count(); !m_addresses[index].unreachable) {
            m_current = index;
            return true;
        }
    }
    return false;
}

void ServerList::clearUnreachable() {
    for (ServerAddress& entry : m_addresses)
        entry.unreachable = false;
}

void ServerList::resetMarks() {
    m_marked = false;
    m_current = 0;
    m_arqWindow = 0;
}

void ServerList::advanceARQWindow() {
    // With seven addresses, the window starts at 0, 3, 6 and then 2. With three or fewer it
    // already covers all of them, so it stays.
    if (count() > ARQ_WINDOW)
        m_arqWindow = (m_arqWindow + ARQ_WINDOW) % count();
}

void ServerList::moveToNextARQWindow() {
    advanceARQWindow();
    m_current = m_arqWindow;
}

std::vector<CDSIPAddress> ServerList::getARQAddresses() const {
    std::vector<CDSIPAddress> window;
    // Starting at 6 of seven addresses, this returns 6, 0 and 1. The limit keeps a short list from
    // giving an address twice.
    for (size_t i = 0; i < std::min(ARQ_WINDOW, count()); i++)
        window.push_back(m_addresses[(m_arqWindow + i) % count()].address);
    return window;
}
