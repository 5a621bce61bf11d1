// Fast startup: with the command-line argument "-fast", the phone uses the settings of the last download instead of
// downloading them again.
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/files/descriptor.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/mutex.h"

class FastMode {
public:
    static FastMode& getInstance();

    void parseArgs(int count, const char* const* values);  // the process's command-line arguments
    bool isFast() const { return m_fast; }

    // These save the downloaded settings in a file for the next fast startup. They return false if writing fails.
    bool OpenSettingsBackupFile(bool truncate);  // `truncate` has no effect if the file is already open
    bool ProcSET2Backup(std::string_view name, std::string_view value);  // appends a setting; the file must be open
    void CloseSettingsBackupFile();

    using SettingLine = std::pair<std::string, std::string>;  // name and value
    static std::vector<SettingLine> savedSettings();          // empty if there is no file
    static void deleteSavedSettings();

private:
    bool m_fast = false;
    Mutex m_mutex;
    Descriptor m_file;
};

// Reads a file with a line "NAME value" for each setting. Returns an empty list if the file cannot be read.
std::vector<FastMode::SettingLine> settingLinesIn(const MachinePath& file);
