// What the options do when a user logs in: a new one starts from the defaults, and anyone gets his data from the
// server.
#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "core/messages/taskMessage.h"
#include "manager/data/setting.h"

class UserOptions {
public:
    explicit UserOptions(std::function<void()> settingsHaveChanged);

    bool take(const TaskMessage& message);

private:
    void resetSettings();

    const std::function<void()> m_settingsHaveChanged;
    std::vector<std::pair<SettingOf<USHORT_DATA>, int>> m_gainControlAtStart;
};

// Stores the user's choice, which his next backup will carry.
void saveOption(SettingOf<USHORT_DATA> option, int value);

void backUpByHand();
void restoreByHand();  // of an agent with greetings only those; nothing without a backup server
