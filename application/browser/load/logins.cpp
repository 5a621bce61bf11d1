#include "application/browser/load/logins.h"

#include "manager/data/setting.h"
#include "platform/network/curlHandle.h"

namespace {

bool isAdministered(const std::string& origin) {
    return origin == originOf(setting<eDATA_WMLHOME>()) || origin == originOf(setting<eDATA_WMLIDLEURI>());
}

void store(const std::string& realm, const HttpCredentials& login) {
    setSetting<eDATA_WMLREALM>(realm);
    setSetting<eDATA_WMLUID>(login.user);
    setSetting<eDATA_WMLPWD>(login.password);
}

}  // namespace

std::string originOf(const std::string& url) {
    return urlPart(url, CURLUPART_SCHEME) + "://" + urlPart(url, CURLUPART_HOST) + ":" + urlPart(url, CURLUPART_PORT);
}

HttpCredentials Logins::find(const std::string& origin) const {
    const auto known = m_known.find(origin);
    return known == m_known.end() ? HttpCredentials() : known->second;
}

HttpCredentials Logins::findStored(const std::string& origin, const std::string& realm) const {
    if (!isAdministered(origin) || setting<eDATA_WMLREALM>() != realm)
        return {};
    return {setting<eDATA_WMLUID>(), setting<eDATA_WMLPWD>()};
}

void Logins::keep(const std::string& origin, const std::string& realm, const HttpCredentials& accepted) {
    m_known[origin] = accepted;
    if (isAdministered(origin))
        store(realm, accepted);
}

void Logins::forget(const std::string& origin, const HttpCredentials& refused) {
    m_known.erase(origin);
    if (isAdministered(origin) && refused == HttpCredentials(setting<eDATA_WMLUID>(), setting<eDATA_WMLPWD>()))
        store("", {});
}

void forgetStoredLogins() {
    store("", {});
    setSetting<eDATA_BRREALM>("");
    setSetting<eDATA_BRUID>("");
    setSetting<eDATA_BRPWD>("");
}
