/*
 * Owns a uniquely named folder under the system's temporary directory for the object's lifetime.
 */
#include "tests/support/temporaryRoot.h"

#include <cstdlib>
#include <stdexcept>

TemporaryRoot::TemporaryRoot() {
    std::string name = (std::filesystem::temp_directory_path() / "phone-XXXXXX").string();
    // mkdtemp overwrites the X's in place, so name is the real path only afterwards.
    if (!mkdtemp(name.data()))
        throw std::runtime_error("cannot make a temporary directory");
    m_path = name;
}

TemporaryRoot::~TemporaryRoot() {
    std::error_code ignored;
    std::filesystem::remove_all(m_path, ignored);
}

MachinePath TemporaryRoot::file(const std::string& name) const {
    setPhoneRoot(m_path);
    return phonePath(name);
}
