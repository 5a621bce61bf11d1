#include "application/browser/load/logins.h"

#include <algorithm>

std::string realmOf(std::string_view challenge) {
    constexpr std::string_view NAME = "realm=\"";
    const size_t start = challenge.find(NAME);
    if (start == challenge.npos)
        return {};
    challenge.remove_prefix(start + NAME.size());
    return std::string(challenge.substr(0, challenge.find('"')));
}

void StoredLogin::set(const std::string& newRealm, const HttpCredentials& login) const {
    realm.set(newRealm);
    user.set(login.user);
    password.set(login.password);
}

bool Logins::isAdministered(const std::string& origin) const {
    return std::ranges::any_of(m_stored.urls, [&](const auto& url) { return originOf(url.get()) == origin; });
}

HttpCredentials Logins::find(const std::string& origin) const {
    const auto found = m_cached.find(origin);
    return found == m_cached.end() ? HttpCredentials() : found->second;
}

HttpCredentials Logins::findStored(const std::string& origin, const std::string& realm) const {
    return isAdministered(origin) && m_stored.realm.get() == realm ? m_stored.get() : HttpCredentials();
}

void Logins::add(const std::string& origin, const std::string& realm, const HttpCredentials& login) {
    m_cached[origin] = login;
    if (isAdministered(origin))
        m_stored.set(realm, login);
}

void Logins::remove(const std::string& origin, const HttpCredentials& refused) {
    m_cached.erase(origin);
    if (isAdministered(origin) && refused == m_stored.get())
        m_stored.set("", {});
}
