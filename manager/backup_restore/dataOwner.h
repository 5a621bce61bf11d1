// Knows whose data the phone holds, and so into which file on the server they may go. Any task may call.
#pragma once

#include <atomic>
#include <random>

#include "manager/backup_restore/storedData.h"
#include "platform/tasks/mutex.h"

class DataOwner {
public:
    DataOwner();

    // Call it after a login: the phone's data are those of this user from now on. If they were another user's, call
    // saveAndClearUser() first.
    void onLogin();

    // Sets the present user's data aside on the flash, before another user takes over the phone. If data of
    // another user are there already, those stay instead. False: the flash is full.
    bool saveForReturn();

    // Call it when the user leaves. It sets the user's data aside, puts them into the upload queue if there is a backup
    // server, and forgets whose they are.
    void saveAndClearUser();

    // Takes the name that the call server has chosen for the present user's file. Only a phone of a small office uses
    // it (isZpxMode). On other phones, and if `name` is empty, the file is named after the extension.
    void SetCallServerFileName(const std::string& name);

    // These are none while nobody is logged in, and until onLogin() is called for the next user, because the data may
    // then be another user's.
    std::optional<std::string> serverFileName() const;
    std::optional<StoredData> data() const;  // with the phone's file as it is now

    FileVersion nextVersion() { return {m_start, ++m_lastVersion}; }  // for the next file that this phone writes

    // Saves the call log and the settings on the flash, and also `data` if its file is still the present user's.
    void save(const StoredData& data);

private:
    void nameFile();
    bool isUserPresent() const;
    StoredData collect() const;  // what goes into the server's file
    StoredData collectAll();     // also what only this phone keeps for the user's return
    void keep(const StoredData& data);

    mutable Mutex m_mutex;  // never held while an application is asked
    std::string m_extension;
    std::string m_serverFileName;
    std::string m_namedFor;  // the extension for which the call server has named that file
    // The phoneFile in it has only the options that the user has changed, since the applications keep the rest
    // themselves. Its name is empty while the phone has nobody's data.
    StoredData m_kept;
    const uint32_t m_start = std::random_device()();  // see FileVersion
    std::atomic<uint32_t> m_lastVersion = 0;
};
