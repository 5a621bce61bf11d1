#include "manager/backup_restore/retries.h"

#include <algorithm>
#include <random>
#include <utility>

namespace {

// Random, since all phones of a site may have lost the server at the same moment.
std::chrono::seconds pollInterval() {
    constexpr int MIN_LENGTH = 30, MAX_LENGTH = 50;
    std::random_device chance;
    return std::chrono::seconds(std::uniform_int_distribution(MIN_LENGTH, MAX_LENGTH)(chance));
}

// A server whose certificate is rejected is available. One that requires a login is treated as unavailable, since it
// may soon stop requiring it.
bool isUnavailable(HttpResult result, int status) {
    if (result == eHTTP_SUCCESS)
        return isTemporaryError(status) || status == HTTP_UNAUTHORIZED;
    return result != eHTTP_TLS_CONNECT_FAILED && result != eHTTP_PEER_NOT_VERIFIED;
}

}  // namespace

// This request has no password. If the server requires one, it is available again, unless that was also the last
// failure.
bool Retries::isAvailableAgain(const FailedRequest& last) {
    constexpr auto TIMEOUT = 5s;
    CHTTPInterface client;
    client.SetConnectTimeout(TIMEOUT);
    client.SetTimeout(TIMEOUT);
    CHTTPResponse response;
    const HttpResult result = client.RequestURL(last.url, {.method = "HEAD"}, response);
    const int status = response.GetStatusCode();
    return !isUnavailable(result, status) || (status == HTTP_UNAUTHORIZED && !last.requiresLogin);
}

void Retries::recordResponse(const std::string& url, HttpResult result, int status) {
    if (isUnavailable(result, status))
        m_unavailableServers[originOf(url)] = {url, status == HTTP_UNAUTHORIZED};
    else
        m_unavailableServers.erase(originOf(url));
}

void Retries::startSoon() {
    m_nextRound = m_pause = 1min;
    startTimer(pollInterval());
}

void Retries::retrySoon() {
    if (!m_isInRound)
        startSoon();
}

void Retries::confirmSoon() {
    m_mustConfirm = m_isInRound;
    retrySoon();
}

bool Retries::beginRound() {
    const auto isAvailable = [](const auto& server) { return isAvailableAgain(server.second); };
    m_isInRound =
        m_unavailableServers.empty() || m_nextRound.passed() || std::erase_if(m_unavailableServers, isAvailable) > 0;
    if (m_isInRound)
        ++m_round;
    else
        startTimer(pollInterval());
    return m_isInRound;
}

void Retries::endRound(bool isAllDone) {
    constexpr std::chrono::minutes MAX_PAUSE{64};
    m_isInRound = false;
    if (std::exchange(m_mustConfirm, false))
        return startSoon();
    if (isAllDone)
        return;
    m_nextRound = m_pause = std::min(2 * m_pause, MAX_PAUSE);
    startTimer(m_unavailableServers.empty() ? m_pause : pollInterval());
}
