// What the user has answered the servers that asked who he is. No other server or proxy gets it.
//
// A restart leaves one login, without its server: it is only for those that the administrator names as home and idle
// page.
#pragma once

#include <map>
#include <string>

#include "manager/provisioning/http/httpInterface.h"

std::string originOf(const std::string& url);  // "http://host:80"

class Logins {
public:
    HttpCredentials find(const std::string& origin) const;  // empty when there is none
    HttpCredentials findStored(const std::string& origin, const std::string& realm) const;

    void keep(const std::string& origin, const std::string& realm, const HttpCredentials& accepted);
    void forget(const std::string& origin, const HttpCredentials& refused);
    void forgetAll() { m_known.clear(); }

private:
    std::map<std::string, HttpCredentials> m_known;
};

void forgetStoredLogins();  // of browser and backup, as another user comes
