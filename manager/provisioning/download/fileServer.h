// One of the file servers that the settings name, and where its files are.
#pragma once

#include <optional>
#include <string>

#include "manager/data/serverList.h"
#include "manager/provisioning/script/runScript.h"

class FileServer {
public:
    enum class Kind { https, http };  // of TLSSRVR, or of HTTPSRVR

    // The first one behind that place in its list that has an address; the settings then name it as the one in use.
    static std::optional<FileServer> SetServer(Kind kind, int after = 0);
    std::optional<FileServer> next() const { return SetServer(m_kind, m_number); }

    // With the port and the directory that the settings name now, or will once these lines have been applied.
    std::string http_composeUri(const std::string& path, const SettingLines& notSet = {}) const;

    bool IsSecure() const { return m_kind == Kind::https; }
    int number() const { return m_number; }  // its place in the list, from 1
    std::string address() const;

private:
    FileServer(Kind kind, int number, CServerList::Entry entry)
        : m_kind(kind), m_number(number), m_entry(std::move(entry)) {}
    std::string host(const std::string& domain) const;

    Kind m_kind;
    int m_number;
    CServerList::Entry m_entry;
};
