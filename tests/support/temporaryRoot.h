// A temporary phone root for one test, deleted with its contents.
#pragma once

#include <filesystem>
#include <string>

#include "platform/files/phonePath.h"

class TemporaryRoot {
public:
    // Creates the directory. The phone uses it only after setPhoneRoot(path()) or file().
    TemporaryRoot();
    ~TemporaryRoot();  // deletes the directory, but does not reset the phone's root
    TemporaryRoot(const TemporaryRoot&) = delete;
    TemporaryRoot& operator=(const TemporaryRoot&) = delete;

    const std::filesystem::path& path() const { return m_path; }
    // Makes this directory the phone's root, and returns the path of a file in it, which need not exist.
    MachinePath file(const std::string& name) const;

private:
    std::filesystem::path m_path;
};
