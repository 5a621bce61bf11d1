// Knows whose data the phone holds, and so into which file on the server they may go. Any task may call.
#pragma once

#include <atomic>
#include <random>

#include "manager/backup_restore/keptData.h"
#include "platform/tasks/mutex.h"

class DataOwner {
public:
    DataOwner();

    // A user has logged in: the phone's data are his from now on. If they were another's, saveAndForgetUser came
    // before.
    void noteLogin();

    // Sets the present user's data aside on the flash, before somebody else gets the phone. False: there is no room.
    bool saveForReturn();

    // The user leaves: sets his data aside, puts them into the upload queue, and forgets whose they are.
    void saveAndForgetUser();

    void SetCallServerFileName(const std::string& name);

    // None while nobody is logged in, for the data may then be another user's.
    std::optional<std::string> serverFileName() const;
    std::optional<KeptData> data() const;  // with the phone's file as it is now

    FileVersion nextVersion() { return {m_start, ++m_lastVersion}; }

    // Keeps the user's data on the flash, with what is now known of the server's file.
    void save(const KeptData& data);

private:
    void nameFile();
    bool isUserPresent() const;
    KeptData collect() const;  // what goes into the server's file
    KeptData collectAll();     // also what only this phone keeps for his return
    void keep(const KeptData& data);

    mutable Mutex m_mutex;  // never held while an application is asked
    std::string m_extension;
    std::string m_serverFileName;
    std::string m_namedFor;  // the extension for which the call server has named that file
    // As on the flash. Its phone's file has a name only while the phone holds somebody's data, and contains nothing but
    // the options that the user has changed: the applications keep the rest themselves.
    KeptData m_kept;
    const uint32_t m_start = std::random_device()();  // see FileVersion
    std::atomic<uint32_t> m_lastVersion = 0;
};
