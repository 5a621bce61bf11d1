// Fetches a feed or a page as text, with little patience and through the web's proxy.
//
// The browser's pages come another way: application/browser/load/.
#pragma once

#include "manager/provisioning/http/httpInterface.h"

class CFeedHttpInterface {
public:
    static CFeedHttpInterface& Instance();
    CFeedHttpInterface();  // with the proxy that WMLPROXY and WMLPORT name now

    HttpResult Perform(std::wstring_view url, const CHTTPRequest& request, CHTTPResponse& response);
    std::wstring GetURL(std::wstring_view url);  // the text of the answer; empty on failure

    void SetProxyCredentials(HttpCredentials credentials);  // once the user has answered the proxy's challenge

private:
    CHTTPInterface m_client;
};

std::wstring responseText(const CHTTPResponse& response);  // its body as UTF-8, or else byte by byte
