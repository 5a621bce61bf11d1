// What the user has answered the servers that asked who he is. No other server or proxy gets it.
//
// A restart leaves one login in the settings, without its server: it is only for those that the administrator names.
#pragma once

#include <array>
#include <map>
#include <string>

#include "manager/data/setting.h"
#include "manager/provisioning/http/httpInterface.h"

struct StoredLogin {
    using Text = SettingOf<ASCII_STR_DATA>;

    Text realm;
    Text user;
    Text password;
    std::array<Text, 2> urls;  // of the administrator's servers

    void set(const std::string& newRealm, const HttpCredentials& login) const;
    HttpCredentials get() const { return {user.get(), password.get()}; }
};
inline constexpr StoredLogin BROWSER_LOGIN{
    eDATA_WMLREALM, eDATA_WMLUID, eDATA_WMLPWD, {eDATA_WMLHOME, eDATA_WMLIDLEURI}};
inline constexpr StoredLogin BACKUP_LOGIN{eDATA_BRREALM, eDATA_BRUID, eDATA_BRPWD, {eDATA_BRURI, eDATA_AMADMIN}};

class Logins {
public:
    explicit Logins(const StoredLogin& stored) : m_stored(stored) {}

    HttpCredentials find(const std::string& origin) const;  // empty when there is none
    HttpCredentials findStored(const std::string& origin, const std::string& realm) const;

    void keep(const std::string& origin, const std::string& realm, const HttpCredentials& accepted);
    void forget(const std::string& origin, const HttpCredentials& refused);
    void forgetAll() { m_known.clear(); }

private:
    bool isAdministered(const std::string& origin) const;

    const StoredLogin& m_stored;
    std::map<std::string, HttpCredentials> m_known;
};

std::string realmOf(std::string_view challenge);
