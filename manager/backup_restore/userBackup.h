// When the user's data go to the backup server and come back from it, and what he is told. For "tBackupRestore".
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/dataOwner.h"
#include "manager/backup_restore/lastingFlag.h"

class UserBackup {
public:
    UserBackup(BackupServer& server, DataOwner& owner);

    void hasLoggedIn(bool isAnother);
    void hasLeft();          // and his last backups are made
    void returnDataAside();  // to the user who has logged in, if they are his

    enum class Wish { silent, automatic, usersOwn, again };  // the last one tells only of a success
    void backUp(Wish wish);
    bool tryAgain();  // false: something is still to be done

    enum class Wanted { news, everything };
    void restore(Wanted wanted);

    void SetServerRingPattern(int index);  // it overrules the user's file, and so waits for that
    void ResetFlags();                     // the registration has ended

private:
    enum class Occasion { login, beforeBackup, usersWish };

    void endBackup(bool isStored, Wish wish);
    bool lacksServersFile() const;
    bool hasReadServersFile();  // and tries again
    bool fetchAndApply(const std::string& fileName, Occasion occasion);
    bool apply(const UserData& file, Occasion occasion);
    void finishRestore();
    void mergeSoftClientData(const std::string& fileName, const std::string& lastModified);
    void backUpOnceLabelsAreSaved();
    void applyRingPattern();

    BackupServer& m_server;
    DataOwner& m_owner;
    // The phone has lost his calls at the start, and of a new user knows nothing: until the server's file has been read
    // once, or the user himself has replaced it, no other backup does.
    bool m_mustReadFile = true;
    LastingFlag m_awaitsRestore;  // of a user who is new, or was away
    LastingFlag m_fileIsBehind;   // a backup has failed: the phone knows better
    bool m_hasHisData = false;    // only the link was lost, and a file that is as it was has no news for the phone
    bool m_restoreDone = false;
    std::optional<int> m_ringPattern;
    MessageTimer m_laterBackup;
};
