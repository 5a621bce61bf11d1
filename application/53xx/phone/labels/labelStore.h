// Keeps the label files (labelFiles.h) in sync with the buttons of the call model: "tPhone" writes a file shortly after
// its labels have changed.
#pragma once

#include <array>
#include <atomic>
#include <string>

#include "application/53xx/phone/labels/labelFiles.h"
#include "core/timers/messageTimer.h"
#include "platform/tasks/mutex.h"

class LabelStore {
public:
    LabelStore();  // loads the labels and types of the buttons from the files

    // --- The caller holds a CallUpdateLock (callLock.h), whose release redraws the screen ---
    // Whether save() also uploads a backup of the user's data, if a backup server is configured.
    enum class Backup {
        none,        // no backup: the user's labels are the same, or were removed together with their buttons
        silent,      // the screen shows only a failure of the backup: the labels come from a restored backup
        withStatus,  // the screen shows the progress of the backup
    };
    void onLabelsChanged(Backup backup);  // call after each change of a ButtonConfig: schedules a save()
    void wipe();                          // clears the buttons, and deletes the files immediately

    // --- These do not need a CallUpdateLock ---
    // Writes the files whose labels have changed. Do not call it under a CallLock, since it waits for the flash.
    void save();
    // Returns true once after a startup without a file of module labels: request them from the call server.
    bool takeModuleLabelRequest() { return m_needsModuleLabels.exchange(false); }

private:
    static constexpr std::array FILES = {PHONE_LABELS, MODULE_LABELS, PHONE_USER_LABELS, MODULE_USER_LABELS,
                                         BUTTON_TYPES};
    Mutex m_filesLock;                                // guards the files and m_onFlash. Lock it after a CallLock
    std::array<std::string, FILES.size()> m_onFlash;  // the content of each file
    Backup m_backup = Backup::none;                   // the highest since the last save() or wipe()
    std::atomic<bool> m_needsModuleLabels{false};
    MessageTimer m_timer;
};

LabelStore& labelStore();  // the first call loads the files, and must be made under a CallLock

// Writes unsaved labels to their files. Thread-safe.
void saveLabelsOnShutdown();
