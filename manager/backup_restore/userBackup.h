// When the user's data go to the backup server and come back from it, and what he is told. For "tBackupRestore".
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/dataOwner.h"

class UserBackup {
public:
    UserBackup(BackupServer& server, DataOwner& owner);

    void hasLoggedIn(bool isAnother);
    void hasLeft();          // and his last backup is made
    void returnDataAside();  // to the user who has logged in, if they are his

    enum class Wish { silent, automatic, usersOwn, again };  // the last one tells only of a success
    void backUp(Wish wish);
    bool tryAgain();  // false: something is still to be done

    enum class Wanted { news, everything };
    void restore(Wanted wanted);

    void SetServerRingPattern(int index);  // it overrules the user's file, and so waits for that
    void ResetFlags();                     // the registration has ended

private:
    // What the server has is joined with what the phone has, or takes its place. Failed: or the flash has refused
    // something.
    FetchedUserFile::Outcome read(const std::string& fileName, Wanted wanted);
    bool hasTakenBack(const KeptData& data);
    bool hasReplacedFile(KeptData data);
    void endBackup(bool isStored, Wish wish);
    void tellCallLog();
    void takeSoftClientData(const std::string& fileName, const FetchedUserFile& servers);
    void backUpOnceLabelsAreSaved();
    void applyRingPattern();

    BackupServer& m_server;
    DataOwner& m_owner;
    bool m_hasRead = false;   // his file, since his last login
    bool m_isBehind = false;  // the file: the phone has more
    std::optional<int> m_ringPattern;
    MessageTimer m_laterBackup;
};
