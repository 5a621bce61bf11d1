// A file of records that outlasts damage, a medium that fails for a moment, and a power failure at any time.
//
// A copy of the last good one lies beside it as its backup. One that is damaged or cannot be read is never written
// over: it is moved aside, to its name with ".unread" and a number.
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

    // The file, else its backup, and the one mends the other. Null: there is no good one.
    std::unique_ptr<CTlvBuf> read();

    // False: the old file is still there. With the past go the files that were moved aside.
    bool write(CTlvBuf& contents, bool erasesPast);

    bool erase();  // all of them; false: one is still there

    // What went wrong since the last call, in words for the log.
    std::vector<std::string> takeTroubles() { return std::exchange(m_troubles, {}); }

private:
    std::unique_ptr<CTlvBuf> readOrMoveAside(const std::string& path);
    bool moveAside(const std::string& path);
    void eraseThoseAside(const std::string& path);

    const std::string m_path;  // the phone's own
    const std::string m_backupPath;
    const TLV_Tag m_container;
    std::vector<std::string> m_stuck;  // files that could not be moved aside: nothing is written until they can
    std::vector<std::string> m_troubles;
};
