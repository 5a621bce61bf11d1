// Keeps the label files (labelFiles.h) in step with the buttons of the call model: "tPhone" writes a file shortly after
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
    LabelStore();  // gives the buttons the labels and types of the files

    // --- The caller holds a CallUpdateLock (callLock.h). When that ends, the screen shows the new labels ---
    // Whether save() also backs the user's data up, if there is a backup server.
    enum class Backup {
        none,    // no: the user's labels are as before, or went with their buttons
        silent,  // yes, but the screen shows only a failure: the labels come from a restored backup
        shown,   // yes, and the screen shows it
    };
    void onLabelsChanged(Backup backup);  // call it after each change of a ButtonConfig: "tPhone" soon calls save()
    void wipe();                          // clears the buttons, and deletes the files at once

    // --- The others need no CallUpdateLock ---
    void save();  // writes the files whose labels have changed. Hold no CallLock: this waits for the flash
    // True once after a start that has found no file with the labels of the modules: ask the call server for them.
    bool takeModuleLabelRequest() { return m_needsModuleLabels.exchange(false); }

private:
    static constexpr std::array FILES = {PHONE_LABELS, MODULE_LABELS, PHONE_USER_LABELS, MODULE_USER_LABELS,
                                         BUTTON_TYPES};
    Mutex m_filesLock;                                // guards the files and m_onFlash; taken after a CallLock
    std::array<std::string, FILES.size()> m_onFlash;  // what each file holds
    Backup m_backup = Backup::none;                   // the highest since the last save() or wipe()
    std::atomic<bool> m_needsModuleLabels{false};
    MessageTimer m_timer;
};

LabelStore& labelStore();  // the first call makes the store: its caller holds a CallLock

// Writes the labels that are not in their files yet. Any thread may call it.
void saveLabelsOnShutdown();
