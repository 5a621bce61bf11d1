// The data that follows a user from phone to phone, and its format in a file.
#pragma once

#include <map>
#include <span>

#include "application/calllog/callLogBackup.h"
#include "application/contacts/book/contact.h"
#include "manager/backup_restore/format/keyedLines.h"
#include "manager/data/adminMenu.h"
#include "manager/data/setting.h"

inline constexpr char16_t FIELD_SEPARATOR = 0x1F;  // within a line, for example between the numbers of a contact

// An option of the user that is saved in the file.
struct SavedOption {
    const char* label;  // the start of its line in the file
    SettingOf<USHORT_DATA> setting;
    int lowest, highest;    // other values are ignored when reading
    bool isVolume = false;  // users may set volumes regardless of their rights
};
std::span<const SavedOption> savedOptions();

using SavedLabels = std::map<int, std::u16string>;  // by button, from 1

struct UserData {
    std::u16string weatherLocation;
    std::optional<int> weatherUnits;  // a value of NVWEATHERUNITS; std::nullopt if the user has not chosen
    Contacts contacts;
    Favorites favourites;
    SavedLabels phoneLabels, moduleLabels;
    std::vector<CallLogBackupRecord> calls;  // newest first
    uint16_t dateFormat = 0;                 // the format of the dates in `calls`: a value of the setting NVTDFORMAT
    int unseenCalls = 0;  // missed since the user last looked. Only in the phone's copy: 0 in the file on the server
    std::map<DATA_TAG, int> options;         // of savedOptions(); may lack options that the user never changed
    std::optional<std::u16string> language;  // a value of NVLANGUSER; std::nullopt if the user has not chosen

    bool operator==(const UserData&) const = default;
};

// Returns the content of a user's file: the lines of `start`, then the data, then the lines of `end`. Omits the oldest
// calls if it would be too long.
std::string buildFiletoStore(const UserData& data, const KeyedLineWriter& start = {}, const KeyedLineWriter& end = {});

// Reads a user's file. Returns std::nullopt if the text is too long or has no byte-order mark, but empty data for any
// other text with such a mark. Truncates names and numbers that are too long, but not the labels of buttons.
std::optional<UserData> parseBackupFile(std::string_view file);

// Reads another file of the same format: the main menu that an administrator has defined for the phones. Returns
// std::nullopt if the text is too long or has no byte-order mark.
std::optional<AdminMenu> parseAdminMenu(std::string_view file);
