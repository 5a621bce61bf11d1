// A phone root of its own for one test, removed with all that is in it.
#pragma once

#include <filesystem>
#include <string>

class TemporaryRoot {
public:
    TemporaryRoot();  // makes the directory; hand path() to setPhoneRoot
    ~TemporaryRoot();
    TemporaryRoot(const TemporaryRoot&) = delete;
    TemporaryRoot& operator=(const TemporaryRoot&) = delete;

    const std::filesystem::path& path() const { return m_path; }

private:
    std::filesystem::path m_path;
};
