// The logins that the user has typed for HTTP servers and proxies. Only the server or proxy that has asked for a login
// gets it, with one exception: the login in the settings, which is stored for after a restart. Each server that the
// administrator has set gets the stored login, if the server asks for a login to the same realm.
#pragma once

#include <array>
#include <map>
#include <string>

#include "manager/data/setting.h"
#include "manager/provisioning/http/httpInterface.h"

// The settings that hold the stored login.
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

// An `origin` is the scheme, host and port of a server, as originOf() gives it, or the address of a proxy.
class Logins {
public:
    explicit Logins(const StoredLogin& stored) : m_stored(stored) {}

    // Returns the login that is known for this server; the server may still refuse it. Empty: none is known.
    HttpCredentials find(const std::string& origin) const;
    // Returns the login that the settings hold. Empty: they hold none for this realm, or the administrator has not set
    // this server.
    HttpCredentials findStored(const std::string& origin, const std::string& realm) const;

    // Makes a login known: one that the server has accepted, or one that the user has just typed for it. A login for an
    // administrator's server is also stored in the settings.
    void keep(const std::string& origin, const std::string& realm, const HttpCredentials& login);
    // Call it when the server has refused a login. Afterwards find() has none for this server. If the settings hold the
    // refused login for the server, they lose it, too.
    void remove(const std::string& origin, const HttpCredentials& refused);
    void forgetAll() { m_known.clear(); }  // the login in the settings stays

private:
    bool isAdministered(const std::string& origin) const;

    const StoredLogin& m_stored;
    std::map<std::string, HttpCredentials> m_known;  // by origin
};

// Returns the realm in the value of a header "WWW-Authenticate" or "Proxy-Authenticate". Empty: there is none.
std::string realmOf(std::string_view challenge);
