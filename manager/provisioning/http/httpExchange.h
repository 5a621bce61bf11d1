// Carries out one HTTP request of CHTTPInterface on a libcurl handle, and fills its response. Redirects are not
// followed.
#pragma once

#include "manager/provisioning/http/httpInterface.h"
#include "platform/network/curlHandle.h"

class HttpExchange {
public:
    HttpExchange(CurlHandle& handle, const CHTTPRequest& request, CHTTPResponse& response)
        : m_handle(handle), m_request(request), m_response(response) {}

    // Sends the request to `url` and waits for the response. Call it once. `proxy` is "host:port", or empty.
    // eHTTP_SUCCESS: a response has come, whatever its status.
    HttpResult run(const std::string& url, const std::string& proxy, const Cancellation& cancellation);

private:
    void setMethod();
    bool setHeaders();  // false: a header contains a line break
    void setCallbacks();

    // Called by libcurl.
    size_t send(char* buffer, size_t room);  // copies the next part of the request's body; 0 at its end
    void onHeaderLine(std::string_view line);
    bool onBody(std::string_view block);  // false ends the transfer

    CurlHandle& m_handle;
    const CHTTPRequest& m_request;
    CHTTPResponse& m_response;
    CurlList m_headers;
    size_t m_sent = 0;  // bytes of the request's body
    std::string m_rawHeaders;
    bool m_outOfMemory = false;
};
