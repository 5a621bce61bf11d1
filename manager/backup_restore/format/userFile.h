// A user's file on the backup server: the user's data, the versions that went into it, and at its end its own name, by
// which a reader sees that nothing was cut off.
#pragma once

#include "manager/backup_restore/format/userData.h"

// Names one file that a phone has written. A phone draws a new random id at each start and counts from 1 under it. But
// each file that it merges for an absent user gets a random id of its own.
struct FileVersion {
    uint32_t start = 0;   // the random id
    uint32_t number = 0;  // the count

    bool operator==(const FileVersion&) const = default;
};

struct UserFile {
    UserData data;
    std::string name;                   // on the server
    std::vector<FileVersion> versions;  // a version vector: the last version of each start, the latest first
    bool isComplete = false;            // nothing was cut off. Only examine() (receivedFile.h) finds that out

    // True if the other file has no news for this one: it is the same file, or an earlier one that this file's writer
    // had read. If the other has no versions: true if both have the same data, or the other has none.
    bool includes(const UserFile& other) const;
    void addVersionsOf(const UserFile& other);    // after its data have been merged into this file
    void addVersion(const FileVersion& version);  // names this state of the file; call it after the data have changed
};

std::string contentOf(const UserFile& file);
std::optional<UserFile> readUserFile(std::string_view content);  // none: no user's file. Leaves `isComplete` false
