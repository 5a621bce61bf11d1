// Keeps the label files in step with the buttons. The buttons are the truth; "tPhone" writes what differs from them
// shortly after a change, and does not hold "Dsem" while the flash is busy.
#pragma once

#include <array>
#include <atomic>
#include <string>

#include "application/53xx/phone/labels/labelFiles.h"
#include "core/timers/messageTimer.h"
#include "platform/tasks/mutex.h"

class LabelStore {
public:
    LabelStore();  // loads the buttons

    // --- Under "Dsem" ---
    enum class Change {
        byServer,
        byRestore,
        ofUserLabel
    };  // each asks for more: no backup, a silent one, one that shows
    void noteChange(Change change);
    void wipe();  // buttons and files, for another user

    // --- Without it ---
    void save();
    bool takeModuleLabelsWanted() { return m_moduleLabelsWanted.exchange(false); }

private:
    static constexpr std::array FILES = {PHONE_LABELS, MODULE_LABELS, PHONE_USER_LABELS, MODULE_USER_LABELS,
                                         BUTTON_TYPES};
    Mutex m_filesLock;                                // guards the files and m_onFlash; taken after "Dsem"
    std::array<std::string, FILES.size()> m_onFlash;  // what each file holds
    Change m_unsaved = Change::byServer;              // the one that asks for most
    std::atomic<bool> m_moduleLabelsWanted{false};
    MessageTimer m_timer;
};

LabelStore& labelStore();  // the first time under "Dsem"

// Writes a label that the user has just given to a button, when the phone is about to end. Any thread may call it.
void saveLabelsBeforeEnd();
