/*
 * Keeps the position as two indexes: m_current chooses the server, and that ServerList chooses its
 * own address. Searches for another server share moveToNext(), which goes round the list once and
 * changes m_current only on success. Servers are added but not removed one by one, so m_current
 * stays valid while the list is not empty. A mark makes GetCurrentAddress() return nothing,
 * although the position still points at that server.
 */
#include "manager/ras/failover/gkAgent.h"

#include <algorithm>

void GKAgent::AddAddress(const CDSIPAddress& address, const GKIdentifier& identifier, bool makeCurrent) {
    const size_t index = std::ranges::find(m_servers, identifier, &ServerList::identifier) - m_servers.begin();
    // With 75 servers, an unknown identifier gives index 75 and is ignored. A known one gives a
    // lower index, so its server can still get another address.
    if (address.IsEmpty() || index == MAX_SERVERS)
        return;
    if (index == m_servers.size())
        m_servers.emplace_back(identifier, address);
    else
        m_servers[index].AddAddress(address, makeCurrent);
    if (makeCurrent)
        m_current = index;
}

void GKAgent::addServer(const CDSIPAddress& address) {
    // The identifier is one character whose code is the number of servers so far: the first server
    // gets 0, which equals MAIN_SERVER, and the third gets 2.
    AddAddress(address, GKIdentifier(1, m_servers.size()), true);
}

std::optional<size_t> GKAgent::indexOf(const CDSIPAddress& address) const {
    for (size_t index = 0; index < m_servers.size(); index++)
        if (m_servers[index].holds(address))
            return index;
    return std::nullopt;
}

bool GKAgent::select(const CDSIPAddress& address) {
    const std::optional<size_t> index = indexOf(address);
    if (!index)
        return false;
    m_current = *index;
    // The server already has the address, so this only moves its position. A mark on the server
    // stays.
    m_servers[m_current].AddAddress(address, true);
    return true;
}

std::vector<CDSIPAddress> GKAgent::addresses() const {
    std::vector<CDSIPAddress> all;
    for (const ServerList& server : m_servers)
        std::ranges::copy(server.addresses(), std::back_inserter(all));
    return all;
}

// The pointer goes into the vector, so do not keep it while servers are added.
ServerList* GKAgent::currentList() {
    return m_servers.empty() ? nullptr : &m_servers[m_current];
}

const ServerList* GKAgent::currentList() const {
    return m_servers.empty() ? nullptr : &m_servers[m_current];
}

GKIdentifier GKAgent::currentIdentifier() const {
    return currentList() ? currentList()->identifier() : MAIN_SERVER;
}

std::optional<CDSIPAddress> GKAgent::GetCurrentAddress() const {
    const ServerList* server = currentList();
    return server && !server->isMarked() ? std::optional(server->currentAddress()) : std::nullopt;
}

template <class Fits>
bool GKAgent::moveToNext(Fits fits) {
    // With three servers and m_current 1, this tries 2, 0 and then 1. An empty list skips the
    // loop, and with it the division by zero.
    for (size_t step = 1; step <= m_servers.size(); step++) {
        if (const size_t index = (m_current + step) % m_servers.size(); fits(m_servers[index])) {
            m_current = index;
            return true;
        }
    }
    return false;
}

bool GKAgent::MoveToNextServer(Marked marked, bool stayWithBackup) {
    if (ServerList* server = currentList())
        server->clearUnreachable();
    const bool found = moveToNext([&](ServerList& server) {
        // The order matters: takeMark() clears the mark that it reads, so servers excluded by
        // their identifier keep theirs. If all the others are marked, this call finds none, but
        // the next one does.
        return server.hasModuleId() && !(stayWithBackup && server.isOfMainKind()) &&
               (marked == Marked::INCLUDE || !server.takeMark());
    });
    if (found)
        currentList()->resetMarks();
    return found;
}

bool GKAgent::regtounmarkedBackupServer() {
    // Unlike MoveToNextServer(), this leaves all marks and address positions as they are.
    return moveToNext(
        [](const ServerList& server) { return server.hasModuleId() && !server.isOfMainKind() && !server.isMarked(); });
}

void GKAgent::MoveToNextAddress(Advance advance) {
    ServerList* server = currentList();
    if (!server)
        return;
    if (advance == Advance::ROTATE) {
        server->rotate();
    } else if (!server->isAtLastAddress()) {
        // Wraps around if necessary: at the second of three addresses, with the third unreachable,
        // the first is next.
        if (!server->moveToReachable())
            MoveToNextServer(Marked::SKIP);
    } else if (advance != Advance::WITHIN_SERVER) {
        MoveToNextServer(Marked::SKIP, advance == Advance::TO_NEXT_BACKUP);
    } else if (!server->moveToReachable()) {
        server->clearUnreachable();
        server->rewind();
    }
}

bool GKAgent::nextUnreachedAddress() {
    ServerList* server = currentList();
    if (!server)
        return false;
    server->markCurrentUnreachable();
    return !server->isAtLastAddress() && server->moveToReachable();
}

void GKAgent::selectPrimary() {
    if (m_servers.empty())
        return;
    const auto main = std::ranges::find_if(
        m_servers, [](const ServerList& server) { return server.identifier() == MAIN_SERVER && !server.isMarked(); });
    m_current = main == m_servers.end() ? 0 : main - m_servers.begin();
    currentList()->resetMarks();
}

bool GKAgent::restartAtMainServer() {
    if (m_servers.empty())
        return false;
    currentList()->clearUnreachable();
    const auto main = std::ranges::find(m_servers, MAIN_SERVER, &ServerList::identifier);
    m_current = main == m_servers.end() ? 0 : main - m_servers.begin();
    if (!currentList()->isMarked()) {
        currentList()->rewind();
        return true;
    }
    // The search begins at index 1 and tries index 0 last, wherever the main server stands.
    m_current = 0;
    return MoveToNextServer(Marked::SKIP);
}

void GKAgent::markCurrent() {
    if (ServerList* server = currentList())
        server->mark();
}

void GKAgent::markCurrentUnreachable() {
    if (ServerList* server = currentList())
        server->markCurrentUnreachable();
}

void GKAgent::FindAndMarkGKAddress(const CDSIPAddress& address) {
    if (const std::optional<size_t> index = indexOf(address))
        m_servers[*index].mark();
}

void GKAgent::clearCurrentMarks() {
    if (ServerList* server = currentList()) {
        server->resetMarks();
        server->clearUnreachable();
    }
}

void GKAgent::clearAllMarks() {
    // clearCurrentMarks() works on m_current, so that is the counter here. It ends beyond the list
    // and must be set back.
    for (m_current = 0; m_current < m_servers.size(); m_current++)
        clearCurrentMarks();
    m_current = 0;
}
