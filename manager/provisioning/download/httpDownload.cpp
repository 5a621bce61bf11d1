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
constexpr auto CONNECT_TIMEOUT = 14s;
constexpr auto IMAGE_TIMEOUT = 30min;
constexpr auto STALL_TIMEOUT = 30s;
constexpr auto TIME_TO_READ = 2s;
constexpr auto POLL_INTERVAL = 100ms;

// If the phone uses IPv4 and IPv6, only the IPv4 address is checked: the other one often arrives later, and must not
// restart network setup.
std::string ownAddress() {
    return settingAsText(stackConfiguredTo == IP_MODE_IPV6 ? eDATA_IPADDV6 : eDATA_IPADD);
}

class AddressWatch {
public:
    void start() {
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

// The time left for all downloads of a start. Time in the craft menu is not counted.
class TimeBudget {
public:
    void reset() { m_left = TOTAL; }
    std::chrono::milliseconds left() const { return m_left; }
    bool hasExpired() const { return left() <= 0ms; }

    auto measure(const auto& action) {
        const auto start = Deadline::Clock::now();
        const auto result = action();
        m_left = left() - std::chrono::ceil<std::chrono::milliseconds>(Deadline::Clock::now() - start);
        return result;
    }

private:
    static constexpr std::chrono::milliseconds TOTAL = 3min;
    std::atomic<std::chrono::milliseconds> m_left{TOTAL};
};

TimeBudget timeBudget;

bool shouldAbort() {
    return taskStopRequested() || addressHasChanged();
}

// Also waits until the user has left the craft menu, if "*" has been pressed. Returns false if the download should be
// aborted.
bool pauseUntil(const Deadline& deadline) {
    timeBudget.measure([&] {
        while (!deadline.passed() && !shouldAbort())
            taskDelay(earlier(deadline, POLL_INTERVAL));
        return true;
    });
    waitForCraftEntry();
    return !shouldAbort();
}

HttpResult transferInTask(const std::string& url, std::chrono::seconds timeout, CHTTPResponse& response) {
    HttpResult result = eHTTP_FAILURE;
    const int task = taskSpawn("tHttpDownload", PRIORITY, 0, 0, [&] {
        CHTTPInterface client;
        client.SetPeer(Peer::fileServer);
        client.SetConnectTimeout(CONNECT_TIMEOUT);
        client.SetTimeout(timeout);
        client.SetStallTimeout(STALL_TIMEOUT);
        return result = client.RequestURL(url, {}, response);
    });
    if (task == -1)
        logWarning("Failed to spawn task tHttpDownload  errno=%d", errnoGet());
    while (task != -1 && taskJoin(task, POLL_INTERVAL) != 0)
        if (shouldAbort())
            taskDelete(task);
    return result;
}

void show(const DownloadRequest& request, const std::string& text) {
    const char* protocol = request.url.starts_with("https:") ? "HTTPS: " : "HTTP: ";
    showBootTextWrapped(protocol + std::to_string(request.serverNumber) + " " + text);
}

HttpResult attempt(const DownloadRequest& request, CHTTPResponse& response) {
    show(request, urlWithoutCredentials(request.url));
    if (!request.onBody)
        return timeBudget.measure([&] {
            return transferInTask(request.url, std::chrono::ceil<std::chrono::seconds>(timeBudget.left()), response);
        });
    response.onBody = [&](std::string_view block) {
        return request.onBody(block, response.headers.GetHeaderIntValue("Content-Length").value_or(0));
    };
    const bool hasScreen = !bootStatusScreenRemoved;
    if (hasScreen) {
        bootStatusScreen->setKeyHandler(nullptr);
        showBootStatusScreen();
    }
    const HttpResult result = transferInTask(request.url, IMAGE_TIMEOUT, response);
    if (hasScreen) {
        bootScreenSetStarHandler();
        showBootStatusScreen();
    }
    return result;
}

// Returns four to six seconds, so that the phones of a site do not all retry at the same time.
std::chrono::milliseconds randomRetryDelay() {
    std::random_device device;
    return std::chrono::milliseconds(std::uniform_int_distribution(4000, 6000)(device));
}

Deadline retryTime(const CHTTPResponse& response) {
    constexpr int64_t MAX_SECONDS = 24 * 60 * 60;
    const auto seconds = response.headers.GetHeaderIntValue("Retry-After");
    return seconds ? Deadline(std::chrono::seconds(std::clamp<int64_t>(*seconds, 1, MAX_SECONDS)))
                   : Deadline(randomRetryDelay());
}

bool isFileStatus(int status) {
    return status == HTTP_OK || status == HTTP_ACCEPTED || status == HTTP_NO_CONTENT;
}

}  // namespace

DownloadOutcome download(const DownloadRequest& request) {
    if (bootStatusScreenRemoved)
        timeBudget.reset();  // after startup nobody is waiting for the downloads
    Deadline nextAttempt = 0s;
    for (int retries = 0; pauseUntil(nextAttempt); ++retries) {
        if (timeBudget.hasExpired() && (retries > 0 || !request.onBody)) {
            logWarning("Not fetched, since the files have taken too long: %s",
                       urlWithoutCredentials(request.url).c_str());
            return {};
        }
        CHTTPResponse response{.sizeLimit = MAX_FILE_SIZE};
        const HttpResult result = attempt(request, response);
        const int status = response.GetStatusCode();
        if (request.onBody && status == HTTP_OK)
            return {status};
        show(request, std::to_string(status));
        if (result == eHTTP_SUCCESS && isFileStatus(status))
            return {status, std::move(response.body)};
        if (status != HTTP_SERVICE_UNAVAILABLE || retries == MAX_RETRIES || hasKeptScripts()) {
            if (!request.isRetry)
                logWarning("Download failed: %s, status %d, result %d", urlWithoutCredentials(request.url).c_str(),
                           status, result);
            pauseUntil(bootStatusScreenRemoved ? 0s : TIME_TO_READ);
            return {.status = status, .isServerUntrusted = result == eHTTP_PEER_NOT_VERIFIED};
        }
        nextAttempt = earlier(retryTime(response), timeBudget.left());
    }
    return {};
}

void beginDownloads() {
    timeBudget.reset();
    addressWatch().start();
}

bool addressHasChanged() {
    return addressWatch().hasChanged();
}
