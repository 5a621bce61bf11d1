// Merges the user's data with their file on the backup server, and shows the user how that went. Only for the task
// "tBackupRestore".
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/dataOwner.h"

class UserBackup {
public:
    UserBackup(BackupServer& server, DataOwner& owner);

    // Call it after each login: the phone's data are now those of the user who has logged in. False: that is the last
    // user again, or the phone has registered without a user.
    void onLogin(bool isAnotherUser);
    void uploadForAbsentUsers();  // uploads what the server still lacks of users who have left
    // Call it after each login, since it also stores the owner hash. Merges what this phone has kept for the user
    // (dataAside.h, uploadQueue.h) into their present data. Data that are set aside for another user are deleted,
    // unless the present one is temporary.
    void returnDataAside();

    enum class Reason {
        silent,     // shows only a failure
        automatic,  // shows progress and result
        byUser,     // shows both, too, and replaces even a file on the server that has twice been unreadable
        retry,      // shows only a success
    };
    // Merges the server's file into the phone's data, and uploads the result. If the server seems to have no such
    // file, tryAgain() asks it again before the upload; only `byUser` uploads at once.
    void backUp(Reason reason);
    bool tryAgain();  // repeats what has failed, but not RestoreMode::replace. True: nothing is left to do

    enum class RestoreMode {
        merge,    // the server's file with the phone's data
        replace,  // the phone's data by the server's file
    };
    // Changes the phone's data. If the server's file then lacks some of them, they are uploaded soon after.
    void restore(RestoreMode mode);

    // Call it when the call server has chosen a ring for the user; `index` counts from 0. Does nothing while the
    // phone uses a ring that the call server does not know. If the restore is still to come, the ring changes after it.
    void SetServerRingPattern(int index);
    void ResetFlags();  // call it when the registration has ended: the server's file is then read anew

private:
    bool uploadQueued();  // true when the upload queue is empty
    // Reads the server's file and applies it to the phone. `failed` also when the flash has refused something.
    FetchedUserFile::Outcome read(const std::string& fileName, RestoreMode mode);
    bool restoreStored(const StoredData& data);
    bool upload(StoredData data);
    void endBackup(bool isStored, Reason reason);
    void notifyCallLog();  // that the restore is over
    void handleSoftClientData(const std::string& fileName, const FetchedUserFile& fetched);
    void backUpOnceLabelsAreSaved();  // starts a silent backup two seconds later
    void applyRingPattern();

    BackupServer& m_server;
    DataOwner& m_owner;
    bool m_hasReadFile = false;     // the server's, since the user has logged in
    bool m_needsUpload = false;     // the phone has data that the server's file lacks
    bool m_isQueueOutdated = true;  // the upload queue may hold data from before the phone was unplugged
    std::optional<int> m_ringPattern;
    MessageTimer m_laterBackup;
};
