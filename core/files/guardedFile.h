// A file of records (tlvBuf.h) whose contents survive corruption, flash errors, and a power failure at any time.
//
// There are two copies: the file itself and its backup. read() repairs a corrupt copy from the other one. It renames a
// corrupt file to a name with ".unread" and a number, so that its data can still be recovered. A corrupt backup is
// simply overwritten if the file itself is valid.
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/files/tlvBuf.h"
#include "platform/files/phonePath.h"

class GuardedFile {
public:
    GuardedFile(std::string path, std::string backupPath, TLV_Tag container)
        : m_path(std::move(path)), m_backupPath(std::move(backupPath)), m_container(container) {}

    // Reads the file, or its backup if the file is missing or corrupt. Returns nullptr if both are.
    std::unique_ptr<CTlvBuf> read();

    // Replaces both copies. Returns false on failure; read() then usually returns the old contents.
    // `deleteCorruptCopies` also deletes the corrupt files that read() has renamed.
    bool write(CTlvBuf& contents, bool deleteCorruptCopies);

    // Deletes both copies and the renamed corrupt files. Returns false if the file or its backup still exists.
    bool erase();

    // Returns, for the log, the errors that read() has found since the last call of this function.
    std::vector<std::string> takeErrors() { return std::exchange(m_errors, {}); }

private:
    std::unique_ptr<CTlvBuf> readOrMoveAside(const std::string& path);
    bool moveAside(const std::string& path);  // renames a corrupt file
    void eraseMovedAside(const std::string& path);

    const std::string m_path;  // both paths are in the phone's file system
    const std::string m_backupPath;
    const TLV_Tag m_container;         // a file without this record is treated as corrupt
    std::vector<std::string> m_stuck;  // corrupt files that could not be renamed; write() fails until they can be
    std::vector<std::string> m_errors;
};
