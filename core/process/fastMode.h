// The fast start. With the argument "-fast" the phone does not download its settings, but uses those of the last
// download.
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

    void parseArgs(int count, const char* const* values);  // the arguments of the process
    bool isFast() const { return m_fast; }

    // These save the settings of a download in a file for the next fast start. False: the file cannot be written.
    bool OpenSettingsBackupFile(bool truncate);  // truncate: empties the file, unless it is open already
    bool ProcSET2Backup(std::string_view name, std::string_view value);  // adds one setting; the file must be open
    void CloseSettingsBackupFile();

    using SettingLine = std::pair<std::string, std::string>;  // name and value
    static std::vector<SettingLine> savedSettings();          // reads the file; empty when there is none
    static void deleteSavedSettings();                        // deletes the file

private:
    bool m_fast = false;
    Mutex m_mutex;
    Descriptor m_file;
};

// Reads a file with a line "NAME value" for each setting. Empty also when the file cannot be read.
std::vector<FastMode::SettingLine> settingLinesIn(const MachinePath& file);
