// The only source of libcurl handles. Such a handle keeps the phone's rules: its sockets are those of openSocket, its
// names those of resolveName, and it takes no proxy, trust or credentials from the machine. It speaks HTTP and HTTPS.
#pragma once

#include <curl/curl.h>

#include <memory>
#include <string>

#include "platform/network/tlsOptions.h"
#include "platform/tasks/cancellation.h"

class CurlList {
public:
    void add(const std::string& line) { m_list.reset(curl_slist_append(m_list.release(), line.c_str())); }
    curl_slist* get() const { return m_list.get(); }

private:
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> m_list{nullptr, curl_slist_free_all};
};

class CurlHandle {
public:
    explicit CurlHandle(TlsOptions tls);
    ~CurlHandle();
    CurlHandle(const CurlHandle&) = delete;
    CurlHandle& operator=(const CurlHandle&) = delete;

    // An option that is refused fails the transfers that follow. Numbers are long, as libcurl wants them.
    void set(CURLoption option, auto value) {
        if (const CURLcode result = curl_easy_setopt(m_easy, option, value); result != CURLE_OK)
            m_setUp = result;
    }
    CURL* get() const { return m_easy; }

    // One request with its answer; a redirect is the caller's to follow, since the next host must be looked up. The
    // proxy is "host:port" or empty. CURLE_ABORTED_BY_CALLBACK when it is called off or the task is asked to end.
    CURLcode transfer(const std::string& url, const std::string& proxy, const Cancellation& cancellation);

private:
    CURLcode lookUp(const std::string& url, CURLcode whenUnknown, const Cancellation& cancellation);
    CURLcode run(const Cancellation& cancellation);

    const TlsOptions m_tls;
    CURLM* const m_multi;  // holds the connections
    CURL* const m_easy;
    CURLcode m_setUp = CURLE_OK;
    CurlList m_addresses;
};

// Empty for what is no URL. The host of an IPv6 address is without its brackets; the port may be the scheme's own.
std::string urlPart(const std::string& url, CURLUPart part);
