// Whether the phone starts fast ("-fast"): with the settings lines of the last download instead of a new one.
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

    void parseArgs(int count, const char* const* values);
    bool isFast() const { return m_fast; }

    // The lines of a download, kept for the next fast start. A file that is open already stays as it is.
    bool OpenSettingsBackupFile(bool truncate);
    bool ProcSET2Backup(std::string_view name, std::string_view value);
    void CloseSettingsBackupFile();

    using SettingLine = std::pair<std::string, std::string>;
    static std::vector<SettingLine> savedSettings();
    static void forgetSavedSettings();

private:
    bool m_fast = false;
    Mutex m_mutex;
    Descriptor m_file;
};

std::vector<FastMode::SettingLine> settingLinesIn(const MachinePath& file);  // "NAME value" each; none without the file
