#include "application/53xx/push/subscriptions.h"

#include <algorithm>
#include <utility>

namespace {

constexpr std::chrono::seconds LONG_RETRY_INTERVAL = 20min, SHORT_RETRY_INTERVAL = 40s;
constexpr auto SERVER_INTERVAL = 1300ms;
constexpr int MAX_REFUSALS = 6, MAX_TRIES = 7;
constexpr size_t MAX_SERVERS = 30;

}  // namespace

void Subscriptions::start(std::vector<std::string> servers, Time now) {
    servers.resize(std::min(servers.size(), MAX_SERVERS));
    m_servers.clear();
    for (std::string& url : servers)
        m_servers.push_back({std::move(url), now});
}

void Subscriptions::renew(const std::string& server) {
    for (Server& each : m_servers)
        each.needsRenewal |= server.empty() || each.url == server;
}

Subscriptions::Time Subscriptions::next() const {
    const auto server = std::ranges::min_element(m_servers, {}, &Server::due);
    return server == m_servers.end() ? Time::max() : std::max(server->due(), m_pauseEnd);
}

std::optional<std::string> Subscriptions::takeDue(Time now) {
    if (next() > now)
        return std::nullopt;
    const auto server = std::ranges::min_element(m_servers, {}, &Server::due);
    if (server->nextTry <= now)
        server->nextTry = now + (++server->tries == 1 ? SHORT_RETRY_INTERVAL : LONG_RETRY_INTERVAL);
    server->needsRenewal = false;
    m_current = server - m_servers.begin();
    return server->url;
}

bool Subscriptions::record(Result result, Time now) {
    Server& server = m_servers[m_current];
    m_pauseEnd = now + SERVER_INTERVAL;
    const bool hasChanged = std::exchange(server.last, result) != result;
    if (result == Result::unavailable) {
        server.tries = 0;
        server.nextTry = now + SHORT_RETRY_INTERVAL;
        return hasChanged;
    }
    const bool isGivenUp = server.tries >= (result == Result::refused ? MAX_REFUSALS : MAX_TRIES);
    if (result == Result::accepted || isGivenUp)
        server.nextTry = Time::max();
    return hasChanged;
}
