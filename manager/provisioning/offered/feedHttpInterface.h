// Fetches a feed or a page as text through the web proxy. Nothing in the phone uses it yet; its own tests do.
//
// The browser's pages come another way: application/browser/load/.
#pragma once

#include "manager/provisioning/http/httpInterface.h"

class CFeedHttpInterface {
public:
    static CFeedHttpInterface& Instance();  // made by the first call
    // Takes the proxy from WMLPROXY and WMLPORT as they are now. Only requests to "http:" URLs go by the proxy.
    CFeedHttpInterface();

    // Ends after 15 seconds at the latest. Characters of the URL with a code above 255 are left out.
    HttpResult Perform(std::wstring_view url, const CHTTPRequest& request, CHTTPResponse& response);
    std::wstring GetURL(std::wstring_view url);  // the body of the answer, whatever its status; empty without an answer

    void SetProxyCredentials(HttpCredentials credentials);  // what the user has typed for a proxy that wants a login

private:
    CHTTPInterface m_client;
};

// The body of the response, read as UTF-8. If it is not valid UTF-8, each byte becomes one character.
std::wstring responseText(const CHTTPResponse& response);
