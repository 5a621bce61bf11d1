// What a phone keeps of a user on its flash, beside the file that it and the backup server have last had in common: so
// it can tell what he has entered or deleted here from what he has elsewhere.
#pragma once

#include "manager/backup_restore/format/userFile.h"

struct KeptData {
    UserFile own;
    UserFile common;
    std::optional<UserFile> written;  // by this phone since, and the server may have taken it
    std::string owner;                // his mark once he has left, unless a former release wrote this

    // What both are to hold, now that the server has this. Of what both have changed the phone's counts.
    UserData joinedWith(const UserFile& servers) const;
    // The same for a user who has left. He has been at another phone since, so that one's counts.
    UserFile joinedFile(const UserFile& servers) const;
    void noteRead(const UserFile& servers);
};

std::string textOf(const KeptData& kept);
std::optional<KeptData> keptDataIn(std::string_view text);  // also in the form of former releases
