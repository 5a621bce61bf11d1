// Downloads a feed or a page as text through the web proxy. The phone itself does not use it yet; only its tests do.
//
// The browser uses application/browser/load/ instead.
#pragma once

#include "manager/provisioning/http/httpInterface.h"

class CFeedHttpInterface {
public:
    static CFeedHttpInterface& Instance();  // created by the first call
    // Uses the current proxy in WMLPROXY and WMLPORT, for "http:" URLs only.
    CFeedHttpInterface();

    // Times out after 15 seconds. Characters of the URL above 255 are dropped.
    HttpResult Perform(std::wstring_view url, const CHTTPRequest& request, CHTTPResponse& response);
    // Returns the body of the response, regardless of its status, or an empty string if there is no response.
    std::wstring GetURL(std::wstring_view url);

    void SetProxyCredentials(HttpCredentials credentials);  // the user's credentials for the proxy

private:
    CHTTPInterface m_client;
};

// Returns the body of the response, decoded as UTF-8. If it is not valid UTF-8, each byte becomes one character.
std::wstring responseText(const CHTTPResponse& response);
