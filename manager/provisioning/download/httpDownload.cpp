#include "manager/provisioning/download/httpDownload.h"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <random>

#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "core/net/ipMode.h"
#include "core/net/url.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/data/setting.h"
#include "manager/provisioning/keptSettings.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int PRIORITY = 150;
constexpr int MAX_RETRIES = 5000;
constexpr size_t MAX_FILE_SIZE = 16 << 20;
constexpr auto CONNECT_TIME = 14s;
constexpr auto MAX_IMAGE_TIME = 30min;
constexpr auto MAX_STALL = 30s;
constexpr auto TIME_TO_READ = 2s;
constexpr auto POLL_INTERVAL = 100ms;

// With IPv4 and IPv6 only the IPv4 address counts: the other one often comes later, and must not make network set-up
// begin again.
std::string ownAddress() {
    return settingAsText(stackConfiguredTo == IP_MODE_IPV6 ? eDATA_IPADDV6 : eDATA_IPADD);
}

class AddressWatch {
public:
    void begin() {
        const std::lock_guard lock(m_mutex);
        m_address = ownAddress();
        m_hasChanged = false;
    }
    bool hasChanged() {
        const std::lock_guard lock(m_mutex);
        if (m_address && semTake(bootSemaphores.dhcpLeaseSem, NO_WAIT) == 0)
            m_hasChanged |= ownAddress() != m_address;
        return m_hasChanged && !bootStatusScreenRemoved;
    }

private:
    Mutex m_mutex;
    std::optional<std::string> m_address;
    bool m_hasChanged = false;
};

AddressWatch& addressWatch() {
    static NeverDestroyed<AddressWatch> watch;
    return *watch;
}

// Counts down the time that all downloads of a start may take. Time that somebody spends in the craft menu is not
// counted.
class TimeBudget {
public:
    void renew() { m_left = OF_A_START; }
    std::chrono::milliseconds left() const { return m_left; }
    bool isOver() const { return left() <= 0ms; }

    auto during(const auto& wait) {
        const auto start = Deadline::Clock::now();
        const auto result = wait();
        m_left = left() - std::chrono::ceil<std::chrono::milliseconds>(Deadline::Clock::now() - start);
        return result;
    }

private:
    static constexpr std::chrono::milliseconds OF_A_START = 3min;
    std::atomic<std::chrono::milliseconds> m_left{OF_A_START};
};

TimeBudget timeBudget;

bool isPointless() {
    return taskStopRequested() || addressHasChanged();
}

// Also waits for somebody who has pressed "*" to leave the craft menu. False: the download has become pointless.
bool pauseUntil(const Deadline& end) {
    timeBudget.during([&] {
        while (!end.passed() && !isPointless())
            taskDelay(earlier(end, POLL_INTERVAL));
        return true;
    });
    waitForCraftEntry();
    return !isPointless();
}

HttpResult transferInTask(const std::string& url, std::chrono::seconds longest, CHTTPResponse& response) {
    HttpResult result = eHTTP_FAILURE;
    const int task = taskSpawn("tHttpDownload", PRIORITY, 0, 0, [&] {
        CHTTPInterface client;
        client.SetPeer(Peer::fileServer);
        client.SetConnectTimeout(CONNECT_TIME);
        client.SetTimeout(longest);
        client.SetStallTimeout(MAX_STALL);
        return result = client.RequestURL(url, {}, response);
    });
    if (task == -1)
        logWarning("Failed to spawn task tHttpDownload  errno=%d", errnoGet());
    while (task != -1 && taskJoin(task, POLL_INTERVAL) != 0)
        if (isPointless())
            taskDelete(task);
    return result;
}

void show(const Download& what, const std::string& text) {
    const char* protocol = what.url.starts_with("https:") ? "HTTPS: " : "HTTP: ";
    showBootTextWrapped(protocol + std::to_string(what.serverNumber) + " " + text);
}

HttpResult attempt(const Download& what, CHTTPResponse& response) {
    show(what, urlWithoutCredentials(what.url));
    if (!what.onBody)
        return timeBudget.during([&] {
            return transferInTask(what.url, std::chrono::ceil<std::chrono::seconds>(timeBudget.left()), response);
        });
    response.onBody = [&](std::string_view block) {
        return what.onBody(block, response.headers.GetHeaderIntValue("Content-Length").value_or(0));
    };
    const bool hasScreen = !bootStatusScreenRemoved;
    if (hasScreen) {
        bootStatusScreen->setKeyHandler(nullptr);
        showBootStatusScreen();
    }
    const HttpResult result = transferInTask(what.url, MAX_IMAGE_TIME, response);
    if (hasScreen) {
        bootScreenSetStarHandler();
        showBootStatusScreen();
    }
    return result;
}

// Four to six seconds, so that the phones of a site do not all ask again at once.
std::chrono::milliseconds randomRetryDelay() {
    std::random_device chance;
    return std::chrono::milliseconds(std::uniform_int_distribution(4000, 6000)(chance));
}

Deadline retryTime(const CHTTPResponse& response) {
    constexpr int64_t MAX_SECONDS = 24 * 60 * 60;
    const auto seconds = response.headers.GetHeaderIntValue("Retry-After");
    return seconds ? Deadline(std::chrono::seconds(std::clamp<int64_t>(*seconds, 1, MAX_SECONDS)))
                   : Deadline(randomRetryDelay());
}

bool bringsFile(int status) {
    return status == HTTP_OK || status == HTTP_ACCEPTED || status == HTTP_NO_CONTENT;
}

}  // namespace

DownloadOutcome download(const Download& what) {
    if (bootStatusScreenRemoved)
        timeBudget.renew();  // nobody waits any more
    Deadline nextAttempt = 0s;
    for (int retries = 0; pauseUntil(nextAttempt); ++retries) {
        if (timeBudget.isOver() && (retries > 0 || !what.onBody)) {
            logWarning("Not fetched, since the files have taken too long: %s", urlWithoutCredentials(what.url).c_str());
            return {};
        }
        CHTTPResponse response{.sizeLimit = MAX_FILE_SIZE};
        const HttpResult result = attempt(what, response);
        const int status = response.GetStatusCode();
        if (what.onBody && status == HTTP_OK)
            return {status};
        show(what, std::to_string(status));
        if (result == eHTTP_SUCCESS && bringsFile(status))
            return {status, std::move(response.body)};
        if (status != HTTP_SERVICE_UNAVAILABLE || retries == MAX_RETRIES || hasKeptScripts()) {
            if (!what.isRetry)
                logWarning("Download failed: %s, status %d, result %d", urlWithoutCredentials(what.url).c_str(), status,
                           result);
            pauseUntil(bootStatusScreenRemoved ? 0s : TIME_TO_READ);
            return {.status = status, .isDistrusted = result == eHTTP_PEER_NOT_VERIFIED};
        }
        nextAttempt = earlier(retryTime(response), timeBudget.left());
    }
    return {};
}

void beginDownloads() {
    timeBudget.renew();
    addressWatch().begin();
}

bool addressHasChanged() {
    return addressWatch().hasChanged();
}
