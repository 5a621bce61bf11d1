// A file server from the settings TLSSRVR or HTTPSRVR.
#pragma once

#include <optional>
#include <string>

#include "manager/data/serverList.h"
#include "manager/provisioning/script/runScript.h"

class FileServer {
public:
    enum class Kind { https, http };  // from the list TLSSRVR, or from HTTPSRVR

    // Returns the first server after position `after` that has an address (an IPv4 address if the phone uses only
    // IPv4), or std::nullopt if there is none. Also marks the server as in use in the settings.
    static std::optional<FileServer> SetServer(Kind kind, int after = 0);
    std::optional<FileServer> next() const { return SetServer(m_kind, m_number); }

    // Returns the URL of a file on this server, also for https. `pendingLines` are lines of scripts that have not been
    // applied yet, but already count for the port, the directory and the domain.
    std::string http_composeUri(const std::string& path, const SettingLines& pendingLines = {}) const;

    bool IsSecure() const { return m_kind == Kind::https; }
    int number() const { return m_number; }  // the position in its list, from 1
    std::string address() const;             // IPv4 or IPv6, as text

private:
    FileServer(Kind kind, int number, CServerList::Entry entry)
        : m_kind(kind), m_number(number), m_entry(std::move(entry)) {}
    std::string host(const std::string& domain) const;

    Kind m_kind;
    int m_number;
    CServerList::Entry m_entry;
};
