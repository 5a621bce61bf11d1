// One request and its answer on a libcurl handle: the options that carry them, and the callbacks that move their bytes.
#pragma once

#include "manager/provisioning/http/httpInterface.h"
#include "platform/network/curlHandle.h"

class HttpExchange {
public:
    HttpExchange(CurlHandle& handle, const CHTTPRequest& request, CHTTPResponse& response)
        : m_handle(handle), m_request(request), m_response(response) {}

    HttpResult run(const std::string& url, const std::string& proxy, const Cancellation& cancellation);

private:
    void setMethod();
    bool setHeaders();
    void setCallbacks();

    size_t send(char* buffer, size_t room);
    void takeHeaderLine(std::string_view line);
    bool takeBody(std::string_view block);

    CurlHandle& m_handle;
    const CHTTPRequest& m_request;
    CHTTPResponse& m_response;
    CurlList m_headers;
    size_t m_sent = 0;
    std::string m_rawHeaders;
    bool m_outOfMemory = false;
};
