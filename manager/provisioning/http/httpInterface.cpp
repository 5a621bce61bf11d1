#include "manager/provisioning/http/httpInterface.h"

#include <openssl/x509_vfy.h>

#include <algorithm>
#include <mutex>
#include <set>

#include "core/log/eventLog.h"
#include "core/net/url.h"
#include "core/process/isFipsMode.h"
#include "manager/provisioning/http/httpExchange.h"
#include "manager/provisioning/http/httpsTrust.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr int MAX_REDIRECTS = 5;
constexpr size_t MAX_CACHED_HANDLES = 50;
constexpr long MIN_OCTETS_PER_SECOND = 1000;

// Registers a request for CancelAllRequests during its lifetime.
class RunningRequest {
public:
    explicit RunningRequest(Cancellation& cancellation) : m_cancellation(cancellation) {
        const std::lock_guard lock(all().mutex);
        all().cancellations.insert(&m_cancellation);
    }
    ~RunningRequest() {
        const std::lock_guard lock(all().mutex);
        all().cancellations.erase(&m_cancellation);
        m_cancellation.reset();
    }
    static void cancelAll() {
        const std::lock_guard lock(all().mutex);
        for (Cancellation* cancellation : all().cancellations)
            cancellation->request();
    }

private:
    struct All {
        Mutex mutex;
        std::set<Cancellation*> cancellations;
    };
    static All& all() {
        static NeverDestroyed<All> running;
        return *running;
    }
    Cancellation& m_cancellation;
};

std::string redirectOf(const CurlHandle& handle) {
    const char* url = nullptr;
    curl_easy_getinfo(handle.get(), CURLINFO_REDIRECT_URL, &url);
    return url ? url : "";
}

// Excludes "Negotiate", for which libcurl would use the Kerberos tickets of the machine's user.
unsigned long maskOf(HttpAuthScheme scheme) {
    const unsigned long mask = scheme == HttpAuthScheme::basic    ? CURLAUTH_BASIC
                               : scheme == HttpAuthScheme::digest ? CURLAUTH_DIGEST
                               : scheme == HttpAuthScheme::ntlm   ? CURLAUTH_NTLM
                                                                  : CURLAUTH_BASIC | CURLAUTH_DIGEST | CURLAUTH_NTLM;
    return isFipsMode() ? mask & CURLAUTH_BASIC : mask;
}

long milliseconds(const Deadline& deadline) {
    return deadline.isNever() ? 0 : std::max(deadline.pollMilliseconds(), 1);
}

std::string percentDecoded(std::string_view text) {
    if (text.empty())
        return {};
    int length = 0;
    const std::unique_ptr<char, decltype(&curl_free)> decoded(
        curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &length), curl_free);
    return std::string(decoded ? std::string_view(decoded.get(), length) : text);
}

const char* certificateError(const CurlHandle& handle) {
    long error = X509_V_ERR_UNSPECIFIED;  // unchanged if no certificate has arrived
    curl_easy_getinfo(handle.get(), CURLINFO_SSL_VERIFYRESULT, &error);
    return error == X509_V_ERR_UNSPECIFIED ? "the TLS handshake has failed" : X509_verify_cert_error_string(error);
}

// The phone retries a rejected server all day. Only the first rejection is logged, until the server has been accepted.
bool isNewRejection(const std::string& origin, HttpResult result) {
    constexpr size_t MAX_REMEMBERED = 100;  // web pages may name any number of servers
    static Mutex mutex;
    static NeverDestroyed<std::set<std::string>> rejected;
    const std::lock_guard lock(mutex);
    if (result == eHTTP_SUCCESS)
        rejected->erase(origin);
    if (rejected->size() == MAX_REMEMBERED)
        rejected->clear();
    const bool isRejected = result == eHTTP_TLS_CONNECT_FAILED || result == eHTTP_PEER_NOT_VERIFIED;
    return isRejected && rejected->insert(origin).second;
}

}  // namespace

struct CHTTPInterface::ActiveRequest {
    void redirect(int status, const std::string& target) {
        hasPermanentRedirect |= status == HTTP_MOVED_PERMANENTLY;
        hasTemporaryRedirect |= status == HTTP_FOUND;
        const bool becomesGet = (status == HTTP_SEE_OTHER && request.method != "HEAD") ||
                                (request.method == "POST" && status <= HTTP_FOUND);
        if (becomesGet)
            request.method = "GET";
        isSameOrigin &= originOf(target) == originOf(url);
        if (!isSameOrigin)
            for (const char* secret : {"Authorization", "Cookie"})
                request.headers.RemoveHeader(secret);
        url = target;
    }

    std::string url;
    CHTTPRequest request;
    Deadline deadline;
    bool isSameOrigin = true;
    bool hasPermanentRedirect = false;
    bool hasTemporaryRedirect = false;
};

std::string originOf(const std::string& url) {
    return urlPart(url, CURLUPART_SCHEME) + "://" + urlPart(url, CURLUPART_HOST) + ":" + urlPart(url, CURLUPART_PORT);
}

CHTTPInterface::CHTTPInterface() = default;
CHTTPInterface::~CHTTPInterface() = default;

HttpResult CHTTPInterface::RequestURL(const std::string& url, const CHTTPRequest& request, CHTTPResponse& response) {
    const RunningRequest running(m_cancellation);
    ActiveRequest active{url, request, m_timeout > 0s ? Deadline(m_timeout) : Deadline::never()};
    std::unique_ptr<CurlHandle> handle = takeHandle(url);
    const HttpResult result = transfer(*handle, active, response);
    if (isNewRejection(originOf(active.url), result))
        logWarning("Cannot authenticate certificate from %.255s: %s", urlForLog(active.url).c_str(),
                   certificateError(*handle));
    if (active.hasPermanentRedirect && !active.hasTemporaryRedirect)
        cacheHandle(url, std::move(handle));
    return result;
}

HttpResult CHTTPInterface::transfer(CurlHandle& handle, ActiveRequest& active, CHTTPResponse& response) {
    for (int redirects = 0; redirects <= MAX_REDIRECTS; ++redirects) {
        m_host = urlPart(active.url, CURLUPART_HOST);
        handle.set(CURLOPT_CONNECTTIMEOUT, static_cast<long>(m_connectTimeout.count()));
        handle.set(CURLOPT_TIMEOUT_MS, milliseconds(active.deadline));
        handle.set(CURLOPT_LOW_SPEED_LIMIT, MIN_OCTETS_PER_SECOND);
        handle.set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(m_stallTimeout.count()));
        setAuthentication(handle, active.isSameOrigin);
        const std::string proxy = urlPart(active.url, CURLUPART_SCHEME) == "http" ? m_proxy : "";
        const HttpResult result = HttpExchange(handle, active.request, response).run(active.url, proxy, m_cancellation);
        const std::string target = redirectOf(handle);
        if (result != eHTTP_SUCCESS || target.empty() || !active.request.followsRedirects)
            return result;
        active.redirect(response.GetStatusCode(), target);
    }
    response.body.clear();
    return eHTTP_FAILURE;
}

void CHTTPInterface::setAuthentication(CurlHandle& handle, bool isFirstServer) const {
    const bool toServer = isFirstServer && m_credentials.areComplete();
    handle.set(CURLOPT_HTTPAUTH, maskOf(m_authScheme));
    handle.set(CURLOPT_USERNAME, toServer ? m_credentials.user.c_str() : nullptr);
    handle.set(CURLOPT_PASSWORD, toServer ? m_credentials.password.c_str() : nullptr);

    const bool toProxy = m_proxyCredentials.areComplete();
    handle.set(CURLOPT_PROXYAUTH, m_proxyAuthScheme == HttpAuthScheme::ntlm ? CURLAUTH_NTLM : CURLAUTH_BASIC);
    handle.set(CURLOPT_PROXYUSERNAME, toProxy ? m_proxyCredentials.user.c_str() : nullptr);
    handle.set(CURLOPT_PROXYPASSWORD, toProxy ? m_proxyCredentials.password.c_str() : nullptr);
}

std::unique_ptr<CurlHandle> CHTTPInterface::takeHandle(const std::string& url) {
    if (auto cached = m_cachedHandles.extract(url))
        return std::move(cached.mapped());
    return std::make_unique<CurlHandle>(httpsOptions([this] { return m_host; }, m_peer));
}

void CHTTPInterface::cacheHandle(const std::string& url, std::unique_ptr<CurlHandle> handle) {
    if (m_cachedHandles.size() >= MAX_CACHED_HANDLES)
        CleanupCurlData();
    m_cachedHandles[url] = std::move(handle);
}

void CHTTPInterface::CleanupCurlData() {
    m_cachedHandles.clear();
}

void CHTTPInterface::CleanupCCCurlData() {
    std::erase_if(m_cachedHandles, [](const auto& cached) {
        return cached.first.find("CC") != std::string::npos || cached.first.find("wav") != std::string::npos;
    });
}

void CHTTPInterface::CancelRequest(bool cancel) {
    if (cancel)
        m_cancellation.request();
    else
        m_cancellation.reset();
}

void CHTTPInterface::CancelAllRequests() {
    RunningRequest::cancelAll();
}

// A kept connection may have been authenticated with the previous credentials.
void CHTTPInterface::SetCredentials(HttpCredentials credentials) {
    CleanupCurlData();
    m_credentials = std::move(credentials);
}

void CHTTPInterface::SetProxyCredentials(HttpCredentials credentials) {
    CleanupCurlData();
    m_proxyCredentials = std::move(credentials);
}

bool CHTTPInterface::CheckSavedCredentials(int limit, int count) const {
    return !m_savedCredentials.areComplete() || (m_savedCredentials == m_credentials && count < limit);
}

std::string CHTTPInterface::extractURLCredentials(const std::string& url) {
    constexpr std::string_view AFTER_SCHEME = "://";
    const size_t schemeEnd = url.find(AFTER_SCHEME);
    if (schemeEnd == std::string::npos)
        return url;
    const size_t start = schemeEnd + AFTER_SCHEME.size();
    const std::string_view authority = std::string_view(url).substr(start, url.find('/', start) - start);
    const size_t at = authority.rfind('@');
    if (at == std::string_view::npos)
        return url;
    const std::string_view pair = authority.substr(0, at);
    const size_t colon = std::min(pair.find(':'), pair.size());
    SetCredentials({percentDecoded(pair.substr(0, colon)), percentDecoded(pair.substr(std::min(colon + 1, at)))});
    SetSavedCredentials(m_credentials);
    if (m_credentials.areComplete())
        SetAuthScheme(HttpAuthScheme::basic);
    return url.substr(0, start) + url.substr(start + at + 1);
}
