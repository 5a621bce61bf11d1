// Merges the user's data with their file on the backup server, and shows the user the result. Only for the task
// "tBackupRestore".
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/dataOwner.h"

class UserBackup {
public:
    UserBackup(BackupServer& server, DataOwner& owner);

    // Call after each login: the phone's data now belongs to the user who has logged in. `isAnotherUser` is false if
    // the previous user has logged in again, or if the phone has registered without a user.
    void onLogin(bool isAnotherUser);
    void uploadDataOfAbsentUsers();  // unless the server already has it
    // Call after each login, since it also stores the owner hash. Merges what this phone has kept for the user
    // (dataAside.h, uploadQueue.h) into their current data. Deletes data that is set aside for another user, unless the
    // current user is temporary.
    void restoreDataSetAside();

    enum class Reason {
        silent,     // shows only a failure
        automatic,  // shows progress and result
        byUser,     // like `automatic`, and replaces even a file on the server that has been unreadable twice
        retry,      // shows only a success
    };
    // Merges the server's file into the phone's data, and uploads the result. If the server reports for the first time
    // that it has no such file, only `byUser` uploads at once; for other reasons, tryAgain() first requests it again.
    void backUp(Reason reason);
    // Repeats what has failed, except for RestoreMode::replace. Returns true if nothing is left to do.
    bool tryAgain();

    enum class RestoreMode {
        merge,    // merges the server's file with the phone's data
        replace,  // replaces the phone's data with the server's file
    };
    // Changes the phone's data. If the server's file then lacks some of it, an upload follows soon.
    void restore(RestoreMode mode);

    // Call when the call server has chosen a ring for the user; `index` counts from 0. Does nothing while the phone
    // uses a ring that the call server does not know. If the server's file has yet to be restored, the ring changes
    // after that.
    void SetServerRingPattern(int index);
    void ResetFlags();  // call when the registration has ended: the server's file is then read again

private:
    bool uploadQueued();  // returns true if the upload queue is empty
    // Reads the server's file and applies it to the phone. Also returns `failed` if the flash is full.
    FetchedUserFile::Outcome fetchAndApply(const std::string& fileName, RestoreMode mode);
    bool restoreStored(const StoredData& data);
    bool upload(StoredData data);
    void endBackup(bool isStored, Reason reason);
    void notifyCallLog();  // of the end of the restore
    void handleSoftClientData(const std::string& fileName, const FetchedUserFile& fetched);
    void scheduleSilentBackup();  // in two seconds: by then, restored labels have been saved
    void applyRingPattern();

    BackupServer& m_server;
    DataOwner& m_owner;
    bool m_hasReadFile = false;     // the server's file has been read since the user's login
    bool m_needsUpload = false;     // the phone has data that the server's file lacks
    bool m_isQueueOutdated = true;  // the upload queue may have data from before the phone was unplugged
    std::optional<int> m_ringPattern;
    MessageTimer m_laterBackup;
};
