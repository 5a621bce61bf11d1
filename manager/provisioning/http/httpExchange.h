// Performs one HTTP request of CHTTPInterface on a libcurl handle, and fills in its response. Does not follow
// redirects.
#pragma once

#include "manager/provisioning/http/httpInterface.h"
#include "platform/network/curlHandle.h"

class HttpExchange {
public:
    HttpExchange(CurlHandle& handle, const CHTTPRequest& request, CHTTPResponse& response)
        : m_handle(handle), m_request(request), m_response(response) {}

    // Sends the request to `url` and waits for the response. Call only once. `proxy` is "host:port", or empty. Returns
    // eHTTP_SUCCESS if there is a response, regardless of its status.
    HttpResult run(const std::string& url, const std::string& proxy, const Cancellation& cancellation);

private:
    void setMethod();
    bool setHeaders();  // returns false if a header contains a line break
    void setCallbacks();

    // Called by libcurl.
    size_t send(char* buffer, size_t capacity);  // copies the next part of the request's body; returns 0 at its end
    void onHeaderLine(std::string_view line);
    bool onBody(std::string_view block);  // returns false to abort the transfer

    CurlHandle& m_handle;
    const CHTTPRequest& m_request;
    CHTTPResponse& m_response;
    CurlList m_headers;
    size_t m_sent = 0;  // bytes of the request's body
    std::string m_rawHeaders;
    bool m_outOfMemory = false;
};
