// When the user's data go to the backup server and come back from it, and what he is told. For "tBackupRestore".
#pragma once

#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/dataOwner.h"
#include "manager/backup_restore/lastingNumber.h"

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

    static bool hasTakenBack(const UserData& data);
    void noteFileIsBehind();
    bool replaceFile(const DataOwner::Backup& backup);
    void noteFile(const UserData& file);
    void endBackup(bool isStored, Wish wish);
    bool lacksServersFile() const;
    bool hasReadServersFile();  // and tries again
    bool fetchAndApply(const std::string& fileName, Occasion occasion);
    bool apply(const UserData& file, Occasion occasion, bool isAsKnown);
    void tellCallLog();
    void finishRestore();
    void mergeSoftClientData(const std::string& fileName, const std::string& lastModified, Occasion occasion);
    void backUpOnceLabelsAreSaved();
    void applyRingPattern();

    BackupServer& m_server;
    DataOwner& m_owner;
    // The checksum of the user's file as this phone has last read or written it: any other is another phone's, whose
    // news are taken over before the next backup. 0: he is new here.
    LastingNumber m_knownFile;
    LastingNumber m_fileIsBehind;  // a backup has failed, and the phone knows better
    bool m_mustReadFile = true;    // since his last login
    bool m_hasHisData = false;     // all that the file had, and neither he nor the phone has been away since
    bool m_restoreDone = false;
    std::optional<int> m_ringPattern;
    MessageTimer m_laterBackup;
};
