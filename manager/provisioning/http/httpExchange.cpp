#include "manager/provisioning/http/httpExchange.h"

#include <openssl/x509_vfy.h>

#include <algorithm>
#include <new>

#include "core/net/url.h"
#include "core/product/softwareRelease.h"
#include "manager/data/setting.h"
#include "manager/digcert/ocsp/ocspQuery.h"
#include "platform/console/console.h"

namespace {

// Limits the memory that is reserved for the body in advance, since a server may send any Content-Length.
constexpr size_t MAX_RESERVED_BYTES = 1 << 20;
constexpr size_t MAX_HEADERS_LENGTH = 1 << 18;

constexpr std::pair<CURLcode, HttpResult> RESULTS[] = {
    {CURLE_OK, eHTTP_SUCCESS},
    {CURLE_HTTP_RETURNED_ERROR, eHTTP_HTTP_ERROR},
    {CURLE_OPERATION_TIMEDOUT, eHTTP_TIMEOUT},
    {CURLE_URL_MALFORMAT, eHTTP_BAD_URL},
    {CURLE_LOGIN_DENIED, eHTTP_LOGIN_DENIED},
    {CURLE_COULDNT_RESOLVE_PROXY, eHTTP_PROXY_UNRESOLVED},
    {CURLE_COULDNT_RESOLVE_HOST, eHTTP_HOST_UNRESOLVED},
    {CURLE_COULDNT_CONNECT, eHTTP_CONNECT_FAILED},
    {CURLE_UNSUPPORTED_PROTOCOL, eHTTP_UNSUPPORTED_PROTOCOL},
    {CURLE_PARTIAL_FILE, eHTTP_PARTIAL_FILE},
    {CURLE_OUT_OF_MEMORY, eHTTP_OUT_OF_MEMORY},
    {CURLE_SSL_CONNECT_ERROR, eHTTP_TLS_CONNECT_FAILED},
    {CURLE_SSL_CERTPROBLEM, eHTTP_TLS_CERT_PROBLEM},
    {CURLE_PEER_FAILED_VERIFICATION, eHTTP_PEER_NOT_VERIFIED},
    {CURLE_GOT_NOTHING, eHTTP_GOT_NOTHING},
    {CURLE_SEND_ERROR, eHTTP_SEND_FAILED},
    {CURLE_RECV_ERROR, eHTTP_RECV_FAILED},
    {CURLE_ABORTED_BY_CALLBACK, eHTTP_ABORTED},
};

// CURLINFO_SSL_VERIFYRESULT is an X509_V_ERR_... code of OpenSSL, or OCSP_UNKNOWN if the phone's own revocation check
// has set it.
bool isRevocationUnknown(const CurlHandle& handle) {
    long result = X509_V_OK;
    return curl_easy_getinfo(handle.get(), CURLINFO_SSL_VERIFYRESULT, &result) == CURLE_OK && result == OCSP_UNKNOWN;
}

HttpResult resultOf(CURLcode code) {
    const auto* row = std::ranges::find(RESULTS, code, &std::pair<CURLcode, HttpResult>::first);
    return row == std::end(RESULTS) ? eHTTP_FAILURE : row->second;
}

std::string userAgent() {
    constexpr size_t RELEASE_CHARACTERS = 3;
    return "VELOR/TANSY/v" + std::string(SOFTWARE_RELEASE, RELEASE_CHARACTERS) + "+(" + setting<eDATA_MODEL4>() +
           ")/Std/01";
}

std::vector<CHTTPHeaderInfo::Entry> headersOf(const CHTTPRequest& request) {
    std::vector<CHTTPHeaderInfo::Entry> headers = request.headers.entries;
    if (!request.ifModifiedSince.empty())
        headers.push_back({"If-Modified-Since", request.ifModifiedSince});
    if (!request.entityTag.empty())
        headers.push_back({"If-None-Match", request.entityTag});
    for (const auto& [name, value] : {std::pair{"Pragma", "no-cache"}, {"Cache-Control", "no-cache"}, {"Expires", "0"}})
        if (!request.headers.HasHeader(name))
            headers.push_back({name, value});
    return headers;
}

}  // namespace

HttpResult HttpExchange::run(const std::string& url, const std::string& proxy, const Cancellation& cancellation) {
    m_response.headers = {};
    m_response.body.clear();
    if (!setHeaders())
        return eHTTP_FAILURE;
    setMethod();
    setCallbacks();
    const CURLcode code = m_handle.transfer(url, proxy, cancellation);
    if (code == CURLE_OK)
        return eHTTP_SUCCESS;
    if (code != CURLE_WRITE_ERROR || !m_response.onBody)
        printLine("%s %s: %s", m_request.method.c_str(), urlForLog(url).c_str(), curl_easy_strerror(code));
    m_response.body = {};
    if (code == CURLE_PEER_FAILED_VERIFICATION && isRevocationUnknown(m_handle))
        return eHTTP_REVOCATION_UNKNOWN;
    return m_outOfMemory ? eHTTP_OUT_OF_MEMORY : resultOf(code);
}

// Sets all options, since the handle may have been used for a request with another method.
void HttpExchange::setMethod() {
    const auto size = static_cast<curl_off_t>(m_request.body.size());
    m_handle.set(CURLOPT_HTTPGET, 1L);
    m_handle.set(CURLOPT_CUSTOMREQUEST, m_request.method.c_str());
    if (m_request.method == "HEAD") {
        m_handle.set(CURLOPT_NOBODY, 1L);
    } else if (m_request.method == "PUT") {
        m_handle.set(CURLOPT_UPLOAD, 1L);
        m_handle.set(CURLOPT_INFILESIZE_LARGE, size);
    } else if (m_request.method == "POST") {
        m_handle.set(CURLOPT_POST, 1L);
        m_handle.set(CURLOPT_POSTFIELDSIZE_LARGE, size);
    }
}

// Returns false if a header contains a line break, which would inject another header.
bool HttpExchange::setHeaders() {
    for (const auto& [name, value] : headersOf(m_request)) {
        const std::string line = name + ": " + value;
        if (line.find_first_of("\r\n") != std::string::npos)
            return false;
        m_headers.add(line);
    }
    m_handle.set(CURLOPT_HTTPHEADER, m_headers.get());
    m_handle.set(CURLOPT_USERAGENT, userAgent().c_str());
    return true;
}

void HttpExchange::setCallbacks() {
    for (const CURLoption data : {CURLOPT_READDATA, CURLOPT_SEEKDATA, CURLOPT_HEADERDATA, CURLOPT_WRITEDATA})
        m_handle.set(data, this);
    const curl_read_callback read = [](char* buffer, size_t, size_t capacity, void* self) {
        return static_cast<HttpExchange*>(self)->send(buffer, capacity);
    };
    const curl_seek_callback rewind = [](void* self, curl_off_t offset, int) {
        static_cast<HttpExchange*>(self)->m_sent = offset;
        return CURL_SEEKFUNC_OK;
    };
    const curl_write_callback header = [](char* line, size_t, size_t length, void* self) {
        auto& exchange = *static_cast<HttpExchange*>(self);
        exchange.onHeaderLine({line, length});
        return exchange.m_rawHeaders.size() <= MAX_HEADERS_LENGTH ? length : 0;
    };
    const curl_write_callback body = [](char* block, size_t, size_t length, void* self) {
        return static_cast<HttpExchange*>(self)->onBody({block, length}) ? length : 0;
    };
    m_handle.set(CURLOPT_READFUNCTION, read);
    m_handle.set(CURLOPT_SEEKFUNCTION, rewind);
    m_handle.set(CURLOPT_HEADERFUNCTION, header);
    m_handle.set(CURLOPT_WRITEFUNCTION, body);
}

size_t HttpExchange::send(char* buffer, size_t capacity) {
    const size_t count = m_request.body.copy(buffer, capacity, std::min(m_sent, m_request.body.size()));
    m_sent += count;
    return count;
}

// There may be several responses, for example a "100 Continue" first. The header of each ends with an empty line. Only
// the last response is used.
void HttpExchange::onHeaderLine(std::string_view line) {
    m_rawHeaders += line;
    if (line == "\r\n" || line == "\n")
        m_response.headers = CHTTPHeaderInfo::Parse(m_rawHeaders);
}

bool HttpExchange::onBody(std::string_view block) {
    if (m_response.onBody)
        return m_response.GetStatusCode() != HTTP_OK || m_response.onBody(block);
    std::string& body = m_response.body;
    const uint64_t contentLength =
        body.empty() ? m_response.headers.GetHeaderIntValue("Content-Length").value_or(0) : 0;
    if (m_response.sizeLimit != 0 &&
        std::max<uint64_t>(contentLength, body.size() + block.size()) > m_response.sizeLimit)
        return false;
    try {
        body.reserve(std::min<uint64_t>(contentLength, MAX_RESERVED_BYTES));
        body += block;
    } catch (const std::bad_alloc&) {
        m_outOfMemory = true;
    }
    return !m_outOfMemory;
}
