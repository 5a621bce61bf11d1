// Prepares the options when a user logs in. For another user than before, resets the volumes to their defaults, and
// also the options unless APPSTAT is 0. Then starts to restore the user's data from the phone or the backup server.
#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "core/messages/taskMessage.h"
#include "manager/data/setting.h"

class UserOptions {
public:
    // `onSettingsChanged` must apply changed settings. Called by handle(), but not by saveOption().
    explicit UserOptions(std::function<void()> onSettingsChanged);

    bool handle(const TaskMessage& message);  // returns false if the message is unknown

private:
    void resetSettings();

    const std::function<void()> m_onSettingsChanged;
    std::vector<std::pair<SettingOf<USHORT_DATA>, int>> m_gainControlAtStart;  // for new users
};

// Stores the user's choice, and marks the setting for the backup. Call requestBackup() after the last change.
void saveOption(SettingOf<USHORT_DATA> option, int value);

// These two do not block: the task "tBackupRestore" does the work, and shows the result.

// Merges the user's data with their file on the backup server, and uploads the result and an agent's greetings.
void backUpByHand();
// Replaces the user's data with their file from the backup server, or only the greetings for an agent who may record
// them. Does nothing without a backup server.
void restoreByHand();
