// HTTP and HTTPS requests with libcurl. Use libcurl only through this class, which opens sockets with openSocket,
// resolves names with resolveName, and ignores the machine's proxy, certificates and passwords.
#pragma once

#include <curl/curl.h>

#include <memory>
#include <string>

#include "platform/network/tlsOptions.h"
#include "platform/tasks/cancellation.h"

// A list of strings for libcurl, such as request headers. It must live until the transfer has finished.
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

    // Sets an option for later transfers, which fail if libcurl rejects it. Numbers must be long, or curl_off_t for
    // options that end in _LARGE.
    void set(CURLoption option, auto value) {
        if (const CURLcode result = curl_easy_setopt(m_easy, option, value); result != CURLE_OK)
            m_optionError = result;
    }
    CURL* get() const { return m_easy; }  // for curl_easy_getinfo after a transfer

    // Sends a request and receives the response. Resolves the name first, for up to 10 seconds that do not count
    // towards libcurl's timeouts. It therefore does not follow redirects: the caller must do so with another call.
    // `proxy` is "host:port" or empty. Returns CURLE_ABORTED_BY_CALLBACK if the transfer was cancelled or the calling
    // task has been told to stop.
    CURLcode transfer(const std::string& url, const std::string& proxy, const Cancellation& cancellation);

private:
    CURLcode lookUp(const std::string& url, CURLcode errorIfUnknown, const Cancellation& cancellation);
    CURLcode run(const Cancellation& cancellation);

    const TlsOptions m_tls;
    CURLM* const m_multi;  // holds the connections
    CURL* const m_easy;
    CURLcode m_optionError = CURLE_OK;
    CurlList m_addresses;
};

// Returns a part of a URL, such as its host, or an empty string if the URL is malformed or does not have that part.
// IPv6 addresses are returned without brackets. The port defaults to that of the scheme.
std::string urlPart(const std::string& url, CURLUPart part);
