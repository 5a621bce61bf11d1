// What the phone stores in its flash about a user, to merge their data with the file on the backup server.
#pragma once

#include "manager/backup_restore/format/userFile.h"

struct StoredData {
    UserFile phoneFile;   // the data on this phone
    UserFile commonFile;  // the last file that phone and server both had: the base of a merge
    // The last file that this phone wrote for the server, which may already have it. Always set for an absent user.
    std::optional<UserFile> pendingUpload;
    std::string ownerHash;  // of an absent user: identifies the owner of the data (dataAside.h)

    // Merges the changes of phoneFile and `serverFile` (merge.h). If both have changed the same value, the phone wins.
    UserData mergedForCurrentUser(const UserFile& serverFile) const;
    // Merges pendingUpload, which must exist, in place of phoneFile. Here the server wins, since the absent user may
    // have used another phone since.
    UserFile mergedForAbsentUser(const UserFile& serverFile) const;

    // Call when the phone has merged the server's file, or has uploaded its own file, which is then the server's. It
    // becomes the common file, and an upload that it includes is no longer pending.
    void recordServerFile(const UserFile& serverFile);
};

std::string textOf(const StoredData& kept);
std::optional<StoredData> storedDataIn(std::string_view text);  // std::nullopt if the text is malformed
