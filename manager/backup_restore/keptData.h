// What a phone keeps of a user on its flash, beside the file that it and the backup server have last had in common: so
// it can tell what he has entered or deleted here from what he has elsewhere.
#pragma once

#include "manager/backup_restore/format/userFile.h"

struct KeptData {
    UserFile own;
    UserFile common;

    // What both are to hold, now that the server has this. It may have lost things, as when its disk was replaced by an
    // older copy: a file takes something away only if who wrote it knew the common one, and this phone does not know
    // it.
    UserData joinedWith(const UserFile& servers) const;
    void noteRead(const UserFile& servers);
};

std::string textOf(const KeptData& kept);
std::optional<KeptData> keptDataIn(std::string_view text);  // also in the form of former releases
