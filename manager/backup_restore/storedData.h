// What the phone keeps on its flash about one user, so that it can merge their data with the file on the backup server.
#pragma once

#include "manager/backup_restore/format/userFile.h"

struct StoredData {
    UserFile phoneFile;                     // the data as this phone has them
    UserFile commonFile;                    // the last file that phone and server both had: the base of a merge
    std::optional<UserFile> pendingUpload;  // for the server, which may have it already. An absent user always has one
    std::string ownerHash;                  // of an absent user: tells whose data they are (dataAside.h)

    // Merges the changes of phoneFile and server (merge.h). Where both have changed the same value, the phone wins.
    UserData mergedForPresentUser(const UserFile& serverFile) const;
    // The same with pendingUpload, which must exist, in place of phoneFile. But here the server wins: the absent
    // user may have been at another phone since.
    UserFile mergedForAbsentUser(const UserFile& serverFile) const;

    // Call it when the phone has taken over what the server's file says, or has uploaded its own file. That file
    // becomes the common one, and an upload that it includes is no longer pending.
    void recordServerFile(const UserFile& serverFile);
};

std::string textOf(const StoredData& kept);
std::optional<StoredData> storedDataIn(std::string_view text);  // none: the text is damaged
