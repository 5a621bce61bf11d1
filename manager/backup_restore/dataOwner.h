// Whose data the phone holds, and so into whose file they may go. Any task may call.
#pragma once

#include "manager/backup_restore/format/userData.h"
#include "platform/tasks/mutex.h"

class DataOwner {
public:
    struct Backup {
        std::string fileName;
        std::string content;
    };

    void hasLoggedIn(bool isAnother);
    bool canWait() const;             // his data, on the flash: they are there when it returns
    void isLeaving();                 // the data are kept as they are now, for his last backups and for his return
    std::optional<Backup> hasLeft();  // and those are made: the last of them. None: there was nobody
    void SetCallServerFileName(const std::string& name);

    std::optional<std::string> fileToRestore() const;  // none unless he is logged in

    void noteFile(const UserData& file);  // as the phone has last read it, or written it

    std::optional<Backup> backup() const;  // none when the data may already be another user's
    bool hasNobody() const;

private:
    std::string fileNameOf(const std::string& extension) const;
    bool isPresent() const;
    UserData collect() const;
    std::string allData() const;  // for his return to this phone

    mutable Mutex m_mutex;  // never held while an application is asked
    std::string m_extension;
    std::string m_serverFileName;
    std::optional<Backup> m_farewell;
    UserData m_file;
};
