// A file of records (tlvBuf.h) whose contents survive damage, errors of the flash, and a power failure at any time.
//
// There are two copies: the file itself and its backup. When read() finds one damaged, the other copy repairs it. A
// damaged file gets another name, with ".unread" and a number, since somebody may still rescue its data. But a damaged
// backup of a good file is overwritten.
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

    // Reads the file, or its backup if the file is missing or damaged. Null: the backup is missing or damaged, too.
    std::unique_ptr<CTlvBuf> read();

    // Replaces both copies. False: it has failed. Then read() usually gives the old contents.
    // deleteDamagedCopies: also deletes the damaged files that read() has renamed.
    bool write(CTlvBuf& contents, bool deleteDamagedCopies);

    bool erase();  // deletes both copies and the damaged files. False: the file or its backup is still there

    // What read() has found wrong since the last call of this function: texts for the log.
    std::vector<std::string> takeErrors() { return std::exchange(m_errors, {}); }

private:
    std::unique_ptr<CTlvBuf> readOrMoveAside(const std::string& path);
    bool moveAside(const std::string& path);  // renames a damaged file
    void eraseThoseAside(const std::string& path);

    const std::string m_path;  // both paths are in the phone's file system
    const std::string m_backupPath;
    const TLV_Tag m_container;         // a file without this record counts as damaged
    std::vector<std::string> m_stuck;  // damaged files that could not be renamed. write() fails until they can
    std::vector<std::string> m_errors;
};
