// Prepares the options for a user who has logged in. If it is another user than before, the volumes go back to their
// defaults, and so do the options, unless APPSTAT is 0. In any case the phone then begins to restore what it, or a
// backup server, has kept of the user's data.
#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "core/messages/taskMessage.h"
#include "manager/data/setting.h"

class UserOptions {
public:
    // The function lets changed settings take effect. handle() calls it, but saveOption() does not.
    explicit UserOptions(std::function<void()> onSettingsChanged);

    bool handle(const TaskMessage& message);  // false: the message is unknown

private:
    void resetSettings();

    const std::function<void()> m_onSettingsChanged;
    std::vector<std::pair<SettingOf<USHORT_DATA>, int>> m_gainControlAtStart;  // for new users
};

// Stores what the user has chosen, and marks the setting for the backup. Call requestBackup() after the last change.
void saveOption(SettingOf<USHORT_DATA> option, int value);

// Both functions return at once. The task "tBackupRestore" does the work, and shows the result.
//
// Merges the user's data with their file on the backup server, and uploads the result and an agent's greetings.
void backUpByHand();
// Replaces the user's data by their file on the backup server; for an agent who may record greetings, fetches only
// these. Does nothing without a backup server.
void restoreByHand();
