// One of the file servers that the settings TLSSRVR and HTTPSRVR list.
#pragma once

#include <optional>
#include <string>

#include "manager/data/serverList.h"
#include "manager/provisioning/script/runScript.h"

class FileServer {
public:
    enum class Kind { https, http };  // from the list TLSSRVR, or from HTTPSRVR

    // Answers the first server behind position `after` that has an address, or an IPv4 address if the phone uses only
    // IPv4. Also marks the server in the settings as in use. None: there is no further one.
    static std::optional<FileServer> SetServer(Kind kind, int after = 0);
    std::optional<FileServer> next() const { return SetServer(m_kind, m_number); }

    // The URL of a file on this server. Port, directory and domain are the settings as they will be once `linesToCome`,
    // the new lines of scripts, are applied.
    std::string http_composeUri(const std::string& path, const SettingLines& linesToCome = {}) const;

    bool IsSecure() const { return m_kind == Kind::https; }
    int number() const { return m_number; }  // its position in the list, from 1
    std::string address() const;             // IPv4 or IPv6, as text

private:
    FileServer(Kind kind, int number, CServerList::Entry entry)
        : m_kind(kind), m_number(number), m_entry(std::move(entry)) {}
    std::string host(const std::string& domain) const;

    Kind m_kind;
    int m_number;
    CServerList::Entry m_entry;
};
