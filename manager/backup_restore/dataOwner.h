// Knows whose data the phone has, and therefore to which file on the server it belongs. Thread-safe.
#pragma once

#include <atomic>
#include <random>

#include "manager/backup_restore/storedData.h"
#include "platform/tasks/mutex.h"

class DataOwner {
public:
    DataOwner();

    // Call after a login: from now on, the phone's data belongs to this user. If it belonged to another user, call
    // saveAndClearUser() first.
    void onLogin();

    // Sets the current user's data aside in the flash, before another user takes over the phone. If another user's data
    // is already there, it stays instead. Returns false if the flash is full.
    bool saveForReturn();

    // Call when the user leaves. Sets the user's data aside, adds it to the upload queue if there is a backup server,
    // and clears the owner.
    void saveAndClearUser();

    // Sets the name that the call server has chosen for the current user's file. Only small-office phones (isZpxMode)
    // use it. On other phones, and if `name` is empty, the file is named after the extension.
    void SetCallServerFileName(const std::string& name);

    // Return std::nullopt while nobody is logged in, and until onLogin() is called for the next user, since the data
    // may then still be another user's.
    std::optional<std::string> serverFileName() const;
    std::optional<StoredData> data() const;  // collects the phone's current data

    FileVersion nextVersion() { return {m_writerId, ++m_lastVersion}; }  // for the next file that this phone writes

    // Saves the call log and the settings in the flash, and also `data` if its file is still the current user's.
    void save(const StoredData& data);

private:
    void nameFile();
    bool isUserLoggedIn() const;
    StoredData collect() const;          // what goes into the server's file
    StoredData collectAll();             // also what only this phone keeps for the user's next login
    void store(const StoredData& data);  // in m_storedData and in the flash

    mutable Mutex m_mutex;  // never held while calling the applications
    std::string m_extension;
    std::string m_serverFileName;
    std::string m_serverFileNameUser;  // the extension of the user for whom m_serverFileName was chosen
    // Its phoneFile has only the options that the user has changed, since the applications store the rest themselves.
    // The name of phoneFile is empty while the phone's data has no owner.
    StoredData m_storedData;
    const uint32_t m_writerId = std::random_device()();  // see FileVersion
    std::atomic<uint32_t> m_lastVersion = 0;
};
