// Whose data the phone holds, and so into whose file they may go. Any task may call.
#pragma once

#include <atomic>
#include <random>

#include "manager/backup_restore/keptData.h"
#include "platform/tasks/mutex.h"

class DataOwner {
public:
    DataOwner();

    void hasLoggedIn();  // the last one isLeaving before that
    bool canWait();      // his data, on the flash: they are there when it returns
    void isLeaving();    // the data are kept as they are now, for his last backup and for his return
    void SetCallServerFileName(const std::string& name);

    // Neither is there when the data may already be another user's.
    std::optional<std::string> fileToRestore() const;
    std::optional<KeptData> data() const;  // as it is now, for his file

    Writing nextWriting() { return {m_start, ++m_lastWriting}; }
    void note(const KeptData& data);  // which says what the server has; all that the phone has of it goes to the flash

private:
    void nameFile();
    bool isPresent() const;
    KeptData collect() const;
    KeptData collectAll();  // for his return to this phone, and what his file is to hold
    void keep(const KeptData& data);

    mutable Mutex m_mutex;  // never held while an application is asked
    std::string m_extension;
    std::string m_serverFileName;
    std::string m_namedFor;  // the extension that the phone had by then
    // Under the name of his file, if there is somebody whose data the phone holds. Of those there are only the options
    // that he has changed: a restart forgets which.
    KeptData m_kept;
    const uint32_t m_start = std::random_device()();
    std::atomic<uint32_t> m_lastWriting = 0;
};
