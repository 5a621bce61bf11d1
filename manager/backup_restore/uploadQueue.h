// The data of absent users that the backup server has yet to get. An entry stays for at least a day, and until the
// server is seen to have the data: a server may be away, or lose what it was given.
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/storedData.h"

namespace uploadQueue {

// Any task may call these. The file name is that of the user's file on the server.
void add(const StoredData& data);  // queues data.pendingUpload. Replaces an entry for the same file
// Adds data that the server has already got, in case it loses them. The entry gets the age of the file
// `fileOfSameAge` (absentUsers.h).
void addUploaded(const StoredData& data, const std::string& fileOfSameAge);
std::optional<StoredData> find(const std::string& fileName);
void remove(const std::string& fileName);

// Removes the entries that are more than a day old and have been on the server. Call it once after the start, as soon
// as the phone knows the time. It may have been unplugged for weeks: uploaded again, the data of a user who has left
// the company could reach the colleague who has the extension now.
void removeOutdated();

enum class Entries {
    all,
    neverOnServer,  // leaves out data that the server has had; choose it until removeOutdated() has been called
};
// Merges the entries with their files on the server and uploads the results. True: the queue is now empty. False: call
// it again later, for an entry stays for a day even if it was uploaded.
bool uploadAll(BackupServer& server, Entries which);

}  // namespace uploadQueue
