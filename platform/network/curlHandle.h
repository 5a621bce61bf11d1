// HTTP and HTTPS requests by libcurl. Use libcurl only by this class, which keeps it to the phone's rules: it opens
// sockets by openSocket and resolves names by resolveName, and it takes no proxy, certificates or passwords from the
// machine.
#pragma once

#include <curl/curl.h>

#include <memory>
#include <string>

#include "platform/network/tlsOptions.h"
#include "platform/tasks/cancellation.h"

// A list of texts for libcurl, such as the header lines of a request. It must live until the transfer is over.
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

    // Sets an option for later transfers; if libcurl refuses it, they fail. Numbers: long, or curl_off_t for _LARGE.
    void set(CURLoption option, auto value) {
        if (const CURLcode result = curl_easy_setopt(m_easy, option, value); result != CURLE_OK)
            m_setUp = result;
    }
    CURL* get() const { return m_easy; }  // for curl_easy_getinfo after a transfer

    // Sends a request and receives its answer. First it resolves the name, for up to 10 seconds, which libcurl's time
    // limits do not count. So it cannot follow redirects: the caller must do so by another call. `proxy` is "host:port"
    // or empty. CURLE_ABORTED_BY_CALLBACK: the transfer was cancelled, or the calling task has been asked to end.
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

// A part of a URL, such as its host. Empty when this is no URL, or when it has no such part. An IPv6 address comes
// without its brackets. Without a port in the URL, the port is the usual one of its scheme.
std::string urlPart(const std::string& url, CURLUPart part);
