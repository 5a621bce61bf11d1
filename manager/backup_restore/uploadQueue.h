// The data of absent users that the backup server still lacks. An entry stays for at least a day, and until the server
// is known to have the data, since a server may be unavailable or lose what it has received.
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/storedData.h"

namespace uploadQueue {

// Thread-safe. `fileName` is the name of the user's file on the server.
void add(const StoredData& data);  // queues data.pendingUpload, and replaces an entry for the same file
// Adds data that the server has already received, in case it loses the data. The entry gets the age of the file
// `fileOfSameAge` (absentUsers.h).
void addUploaded(const StoredData& data, const std::string& fileOfSameAge);
std::optional<StoredData> find(const std::string& fileName);
void remove(const std::string& fileName);

// Removes the entries that are more than a day old and have been on the server. Call once after startup, as soon as the
// phone knows the time. The phone may have been unplugged for weeks: if the data of a user who has left the company
// were uploaded again, it could reach the colleague who has the extension now.
void removeOutdated();

enum class Entries {
    all,
    neverOnServer,  // skips data that the server has received before; use it until removeOutdated() has been called
};
// Merges the entries with their files on the server and uploads the results. Returns true if the queue is now empty.
// Otherwise call it again later, since even an uploaded entry stays for a day.
bool uploadAll(BackupServer& server, Entries which);

}  // namespace uploadQueue
