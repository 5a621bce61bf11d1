#include "application/53xx/push/subscriptions.h"

#include <algorithm>
#include <utility>

namespace {

constexpr std::chrono::seconds BETWEEN_TRIES = 20min, BETWEEN_LOOKS = 40s;
constexpr auto BETWEEN_SERVERS = 1300ms;
constexpr int MOST_REFUSALS = 6, MOST_TRIES = 7;
constexpr size_t MOST_SERVERS = 30;

}  // namespace

void Subscriptions::begin(std::vector<std::string> servers, Time now) {
    servers.resize(std::min(servers.size(), MOST_SERVERS));
    m_servers.clear();
    for (std::string& url : servers)
        m_servers.push_back({std::move(url), now});
}

void Subscriptions::renew(const std::string& server) {
    for (Server& known : m_servers)
        known.isToRenew |= server.empty() || known.url == server;
}

Subscriptions::Time Subscriptions::next() const {
    const auto server = std::ranges::min_element(m_servers, {}, &Server::due);
    return server == m_servers.end() ? Time::max() : std::max(server->due(), m_restEnds);
}

std::optional<std::string> Subscriptions::takeDue(Time now) {
    if (next() > now)
        return std::nullopt;
    const auto server = std::ranges::min_element(m_servers, {}, &Server::due);
    if (server->nextTry <= now)
        server->nextTry = now + (++server->tries == 1 ? BETWEEN_LOOKS : BETWEEN_TRIES);
    server->isToRenew = false;
    m_asked = server - m_servers.begin();
    return server->url;
}

bool Subscriptions::note(Result result, Time now) {
    Server& server = m_servers[m_asked];
    m_restEnds = now + BETWEEN_SERVERS;
    const bool isNews = std::exchange(server.last, result) != result;
    if (result == Result::away) {
        server.tries = 0;
        server.nextTry = now + BETWEEN_LOOKS;
        return isNews;
    }
    const bool isGivenUp = server.tries >= (result == Result::refused ? MOST_REFUSALS : MOST_TRIES);
    if (result == Result::accepted || isGivenUp)
        server.nextTry = Time::max();
    return isNews;
}
