// Merges the user's data with their file on the backup server, and shows the user how that went. Only for the task
// "tBackupRestore".
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/dataOwner.h"

class UserBackup {
public:
    UserBackup(BackupServer& server, DataOwner& owner);

    void noteLogin(bool isAnotherUser);  // call it after each login; false: the last user has logged in again
    void uploadForAbsentUsers();         // uploads what the server still lacks of users who have left
    void returnDataAside();              // gives a user who has come back the data that this phone has kept for them

    enum class Reason {
        silent,     // shows only a failure
        automatic,  // shows progress and result
        byUser,     // the same, and replaces even a file on the server that cannot be read
        retry,      // shows only a success
    };
    // Merges the server's file into the phone's data, and uploads the result.
    void backUp(Reason reason);
    bool tryAgain();  // repeats what has failed. True: nothing is left to do

    enum class RestoreMode {
        merge,    // the server's file with the phone's data
        replace,  // the phone's data by the server's file
    };
    // Changes the phone's data. If the server's file then lacks some of them, they are uploaded soon after.
    void restore(RestoreMode mode);

    // Call it when the call server has chosen a ring for the user; `index` counts from 0. The phone sets it after the
    // restore, because it counts more than the ring in the user's file. If the user has chosen a ring that the call
    // server does not know, the user's ring stays.
    void SetServerRingPattern(int index);
    void ResetFlags();  // call it when the registration has ended: the server's file must be read anew

private:
    bool uploadQueued();  // true when the upload queue is empty
    // Reads the server's file and applies it to the phone. `failed` also when the flash has refused something.
    FetchedUserFile::Outcome read(const std::string& fileName, RestoreMode mode);
    bool takeBack(const KeptData& data);
    bool upload(KeptData data);
    void endBackup(bool isStored, Reason reason);
    void tellCallLog();
    void takeSoftClientData(const std::string& fileName, const FetchedUserFile& fetched);
    void backUpOnceLabelsAreSaved();
    void applyRingPattern();

    BackupServer& m_server;
    DataOwner& m_owner;
    bool m_hasReadFile = false;     // the server's, since the user has logged in
    bool m_needsUpload = false;     // the phone has data that the server's file lacks
    bool m_isQueueOutdated = true;  // the upload queue may hold data from before the phone was unplugged
    std::optional<int> m_ringPattern;
    MessageTimer m_laterBackup;
};
