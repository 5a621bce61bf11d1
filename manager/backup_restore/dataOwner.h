// Whose data the phone holds, and so into whose file they may go. Any task may call.
#pragma once

#include "manager/backup_restore/format/userData.h"
#include "platform/tasks/mutex.h"

class DataOwner {
public:
    void hasLoggedIn(bool isAnother);
    void isLeaving();  // the data are kept as they are now, for the backups that are still to be made
    bool hasLeft();    // and those are made. False: there was nobody
    void SetCallServerFileName(const std::string& name);

    std::optional<std::string> fileToRestore() const;  // none unless he is logged in

    // What the phone has last read in the file, or written there.
    void noteFile(const UserData& file);
    bool knowsFile(const UserData& file) const;

    struct Backup {
        std::string fileName;
        std::string content;
    };
    std::optional<Backup> backup() const;  // none when the data may already be another user's

private:
    std::string fileName() const;
    bool isPresent() const;
    UserData collect() const;

    mutable Mutex m_mutex;  // never held while an application is asked
    std::string m_extension;
    std::string m_serverFileName;
    std::optional<Backup> m_farewell;
    UserData m_file;
};
