#include "platform/network/curlHandle.h"

#include "platform/network/nameResolver.h"
#include "platform/network/socket.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr auto LOOK_UP_TIMEOUT = 10s;
constexpr int MAX_POLL_MS = 1000;

CURLM* newMultiHandle() {
    static const CURLcode library = curl_global_init(CURL_GLOBAL_DEFAULT);
    return library == CURLE_OK ? curl_multi_init() : nullptr;
}

curl_socket_t makeSocket(void*, curlsocktype, curl_sockaddr* address) {
    return openSocket(address->family, address->socktype, address->protocol).release();
}

int refuseLookUp(void*, void*, void*) {
    return 1;
}

CURLcode setUpTls(CURL*, void* context, void* options) {
    const bool ready =
        applyTlsOptions(static_cast<SSL_CTX*>(context), TlsRole::client, *static_cast<TlsOptions*>(options));
    return ready ? CURLE_OK : CURLE_FAILED_INIT;
}

bool isCancelled(const Cancellation& cancellation) {
    return taskStopRequested() || cancellation.requested();
}

}  // namespace

CurlHandle::CurlHandle(TlsOptions tls) : m_tls(std::move(tls)), m_multi(newMultiHandle()), m_easy(curl_easy_init()) {
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_HTTP_VERSION, long{CURL_HTTP_VERSION_1_1});
    set(CURLOPT_OPENSOCKETFUNCTION, makeSocket);
    set(CURLOPT_RESOLVER_START_FUNCTION, refuseLookUp);
    set(CURLOPT_NOPROXY, "");
    set(CURLOPT_CAINFO, nullptr);
    set(CURLOPT_CAPATH, nullptr);
    set(CURLOPT_SSL_VERIFYHOST, 0L);  // TlsOptions::verify checks the name
    set(CURLOPT_SSL_SESSIONID_CACHE, 0L);
    set(CURLOPT_SSL_CTX_FUNCTION, setUpTls);
    set(CURLOPT_SSL_CTX_DATA, &m_tls);
}

CurlHandle::~CurlHandle() {
    curl_easy_cleanup(m_easy);
    curl_multi_cleanup(m_multi);
}

CURLcode CurlHandle::transfer(const std::string& url, const std::string& proxy, const Cancellation& cancellation) {
    const std::string scheme = urlPart(url, CURLUPART_SCHEME);
    if (scheme != "http" && scheme != "https")
        return scheme.empty() ? CURLE_URL_MALFORMAT : CURLE_UNSUPPORTED_PROTOCOL;
    const CURLcode found = proxy.empty() ? lookUp(url, CURLE_COULDNT_RESOLVE_HOST, cancellation)
                                         : lookUp("http://" + proxy, CURLE_COULDNT_RESOLVE_PROXY, cancellation);
    if (isCancelled(cancellation))
        return CURLE_ABORTED_BY_CALLBACK;
    if (found != CURLE_OK)
        return found;
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_PROXY, proxy.c_str());
    if (m_optionError != CURLE_OK || curl_multi_add_handle(m_multi, m_easy) != CURLM_OK)
        return CURLE_FAILED_INIT;
    const CURLcode result = run(cancellation);
    curl_multi_remove_handle(m_multi, m_easy);
    return result;
}

// Resolves the name, and gives libcurl the addresses for any host on that port, so that it does not resolve names
// itself.
CURLcode CurlHandle::lookUp(const std::string& url, CURLcode errorIfUnknown, const Cancellation& cancellation) {
    std::string list;
    for (const std::string& address :
         resolveName(urlPart(url, CURLUPART_HOST), AF_UNSPEC, LOOK_UP_TIMEOUT, phoneNameServers(), &cancellation))
        list += (list.empty() ? "" : ",") + (address.find(':') == std::string::npos ? address : '[' + address + ']');
    if (list.empty())
        return errorIfUnknown;
    m_addresses = {};
    m_addresses.add("*:" + urlPart(url, CURLUPART_PORT) + ":" + list);
    set(CURLOPT_RESOLVE, m_addresses.get());
    return CURLE_OK;
}

CURLcode CurlHandle::run(const Cancellation& cancellation) {
    curl_waitfd watched[] = {{cancellation.descriptor(), CURL_WAIT_POLLIN, 0},
                             {taskStopDescriptor(), CURL_WAIT_POLLIN, 0}};
    for (;;) {
        int count = 0;
        if (curl_multi_perform(m_multi, &count) != CURLM_OK)
            return CURLE_FAILED_INIT;
        if (const CURLMsg* finished = curl_multi_info_read(m_multi, &count))
            return finished->data.result;
        if (curl_multi_poll(m_multi, watched, std::size(watched), MAX_POLL_MS, nullptr) != CURLM_OK)
            return CURLE_FAILED_INIT;
        if (watched[0].revents || watched[1].revents)
            return CURLE_ABORTED_BY_CALLBACK;
    }
}

std::string urlPart(const std::string& url, CURLUPart part) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
    char* found = nullptr;
    if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), CURLU_NON_SUPPORT_SCHEME) != CURLUE_OK ||
        curl_url_get(parsed.get(), part, &found, CURLU_DEFAULT_PORT) != CURLUE_OK)
        return {};
    const std::string text = found;
    curl_free(found);
    return part == CURLUPART_HOST && text.starts_with('[') ? text.substr(1, text.size() - 2) : text;
}
