// A user's file on the backup server: the user's data, the versions that have been merged into it, and at the end the
// file's own name, which shows a reader that the file is not truncated.
#pragma once

#include "manager/backup_restore/format/userData.h"

// Identifies a file that a phone has written. Each phone chooses a random writerId at startup, and numbers its files,
// starting with 1. A file that it merges for an absent user gets a random writerId of its own.
struct FileVersion {
    uint32_t writerId = 0;
    uint32_t number = 0;

    bool operator==(const FileVersion&) const = default;
};

struct UserFile {
    UserData data;
    std::string name;                   // on the server
    std::vector<FileVersion> versions;  // a version vector: the last version of each writer, latest first
    bool isComplete = false;            // not truncated; only examine() (receivedFile.h) sets this

    // Returns true if this file already has the other's changes: `other` is the same file, or an earlier one that has
    // been merged into this one. If `other` has no versions, returns true if both have the same data or `other` has
    // none.
    bool includes(const UserFile& other) const;
    void addVersionsOf(const UserFile& other);  // call after merging the other's data into this file
    // Identifies the current state of the file. Call after changing the data.
    void addVersion(const FileVersion& version);
};

std::string contentOf(const UserFile& file);
// Returns std::nullopt if this is not a user's file. Does not set `isComplete`.
std::optional<UserFile> readUserFile(std::string_view content);
