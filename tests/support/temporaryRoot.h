// A phone root of its own for one test, removed with all that is in it.
#pragma once

#include <filesystem>
#include <string>

#include "platform/files/phonePath.h"

class TemporaryRoot {
public:
    TemporaryRoot();   // makes the directory. The phone uses it only after setPhoneRoot(path()) or file()
    ~TemporaryRoot();  // removes the directory, but does not give the phone another root
    TemporaryRoot(const TemporaryRoot&) = delete;
    TemporaryRoot& operator=(const TemporaryRoot&) = delete;

    const std::filesystem::path& path() const { return m_path; }
    // Makes this directory the root of the phone, and returns the path of a file in it. The file need not exist.
    MachinePath file(const std::string& name) const;

private:
    std::filesystem::path m_path;
};
