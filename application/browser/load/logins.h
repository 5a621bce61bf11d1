// The logins that the user has entered for HTTP servers and proxies. Each is sent only to the server or proxy for which
// it was entered, with one exception: the login in the settings, which survives a restart, is sent to all servers that
// the administrator has configured, if they ask for the same realm.
#pragma once

#include <array>
#include <map>
#include <string>

#include "manager/data/setting.h"
#include "manager/provisioning/http/httpInterface.h"

// The settings that hold a stored login.
struct StoredLogin {
    using Text = SettingOf<ASCII_STR_DATA>;

    Text realm;
    Text user;
    Text password;
    std::array<Text, 2> urls;  // addresses of the administrator's servers

    void set(const std::string& newRealm, const HttpCredentials& login) const;
    HttpCredentials get() const { return {user.get(), password.get()}; }
};
inline constexpr StoredLogin BROWSER_LOGIN{
    eDATA_WMLREALM, eDATA_WMLUID, eDATA_WMLPWD, {eDATA_WMLHOME, eDATA_WMLIDLEURI}};
inline constexpr StoredLogin BACKUP_LOGIN{eDATA_BRREALM, eDATA_BRUID, eDATA_BRPWD, {eDATA_BRURI, eDATA_AMADMIN}};

// An `origin` is the scheme, host and port of a server, as returned by originOf(), or the address of a proxy.
class Logins {
public:
    explicit Logins(const StoredLogin& stored) : m_stored(stored) {}

    // Returns the login that was last added for this server, which may reject it by now. Returns an empty login if
    // there is none.
    HttpCredentials find(const std::string& origin) const;
    // Returns the login in the settings. Returns an empty login if they have none for this realm, or if the server is
    // not one of the administrator's.
    HttpCredentials findStored(const std::string& origin, const std::string& realm) const;

    // Adds a login that the server has accepted, or that the user has just entered for it. A login for one of the
    // administrator's servers is also stored in the settings.
    void add(const std::string& origin, const std::string& realm, const HttpCredentials& login);
    // Call when the server has rejected a login. Removes the login for this server. If it is one of the administrator's
    // servers and the settings hold the rejected login, that is deleted, too.
    void remove(const std::string& origin, const HttpCredentials& refused);
    void clear() { m_cached.clear(); }  // the login in the settings is kept

private:
    bool isAdministered(const std::string& origin) const;

    const StoredLogin& m_stored;
    std::map<std::string, HttpCredentials> m_cached;  // by origin
};

// Returns the realm in the value of a "WWW-Authenticate" or "Proxy-Authenticate" header, or "" if there is none.
std::string realmOf(std::string_view challenge);
