#include "manager/backup_restore/retries.h"

#include <algorithm>
#include <random>

namespace {

// All phones of a site may have lost the server at the same moment.
std::chrono::seconds betweenLooks() {
    constexpr int SHORTEST = 30, LONGEST = 50;
    std::random_device chance;
    return std::chrono::seconds(std::uniform_int_distribution(SHORTEST, LONGEST)(chance));
}

// One that the phone does not believe is not away. One that wants a login may want it by mistake, and no more soon.
bool isAway(HttpResult result, int status) {
    if (result == eHTTP_SUCCESS)
        return isServerAway(status) || status == HTTP_UNAUTHORIZED;
    return result != eHTTP_TLS_CONNECT_FAILED && result != eHTTP_PEER_NOT_VERIFIED;
}

}  // namespace

// Here it gets no password, which may be all that it wants.
bool Retries::isBack(const Refusal& last) {
    constexpr auto PATIENCE = 5s;
    CHTTPInterface client;
    client.SetConnectTimeout(PATIENCE);
    client.SetTimeout(PATIENCE);
    CHTTPResponse response;
    const HttpResult result = client.RequestURL(last.url, {.method = "HEAD"}, response);
    const int status = response.GetStatusCode();
    return !isAway(result, status) || (status == HTTP_UNAUTHORIZED && !last.wantsLogin);
}

void Retries::note(const std::string& url, HttpResult result, int status) {
    if (isAway(result, status))
        m_unanswered[originOf(url)] = {url, status == HTTP_UNAUTHORIZED};
    else
        m_unanswered.erase(originOf(url));
}

void Retries::soon() {
    if (m_isTrying)
        return;
    m_nextTry = m_pause = 1min;
    wait(betweenLooks());
}

bool Retries::begin() {
    const auto isBackAgain = [](const auto& server) { return isBack(server.second); };
    m_isTrying = m_unanswered.empty() || m_nextTry.passed() || std::erase_if(m_unanswered, isBackAgain) > 0;
    if (m_isTrying)
        ++m_round;
    else
        wait(betweenLooks());
    return m_isTrying;
}

void Retries::end(bool isAllDone) {
    constexpr std::chrono::minutes LONGEST_PAUSE{64};
    m_isTrying = false;
    if (isAllDone)
        return;
    m_nextTry = m_pause = std::min(2 * m_pause, LONGEST_PAUSE);
    wait(m_unanswered.empty() ? m_pause : betweenLooks());
}
