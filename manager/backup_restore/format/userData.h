// The data that follow a user from phone to phone, and their form in a file.
#pragma once

#include <map>
#include <span>

#include "application/calllog/callLogBackup.h"
#include "application/contacts/book/contact.h"
#include "manager/backup_restore/format/keyedLines.h"
#include "manager/data/adminMenu.h"
#include "manager/data/setting.h"

inline constexpr char16_t FIELD_SEPARATOR = 0x1F;  // within a line, such as between the numbers of a contact

// An option of the user that is saved in the file.
struct SavedOption {
    const char* label;  // begins its line in the file
    SettingOf<USHORT_DATA> setting;
    int lowest, highest;    // a reader leaves out other values
    bool isVolume = false;  // users may set volumes whatever their rights
};
std::span<const SavedOption> savedOptions();

using SavedLabels = std::map<int, std::u16string>;  // by their buttons, from 1

struct UserData {
    std::u16string weatherLocation;
    std::optional<int> weatherUnits;  // a value of NVWEATHERUNITS; none: the user has not chosen
    Contacts contacts;
    Favorites favourites;
    SavedLabels phoneLabels, moduleLabels;
    std::vector<CallLogBackupRecord> calls;  // the newest first
    uint16_t dateFormat = 0;                 // of the dates in `calls`: a value of the setting NVTDFORMAT
    int unseenCalls = 0;                     // missed since the user last looked. 0 in the server's file
    std::map<DATA_TAG, int> options;         // of savedOptions(). Options that the user never changed may be missing
    std::optional<std::u16string> language;  // a value of NVLANGUSER; none: the user has not chosen

    bool operator==(const UserData&) const = default;
};

// Makes the content of a user's file: first the lines of `start`, then those of the data, and last those of `end`. If
// it would be too long, the oldest calls are left out.
std::string buildFiletoStore(const UserData& data, const KeyedLineWriter& start = {}, const KeyedLineWriter& end = {});

// Reads a user's file. None: the text is too long, or has no byte-order mark. A foreign text that has one gives empty
// data. Cuts names and numbers that are too long, but not the labels of buttons.
std::optional<UserData> parseBackupFile(std::string_view file);

// Reads another file of the same form: the main menu that an administrator has defined for the phones. None: as above.
std::optional<AdminMenu> parseAdminMenu(std::string_view file);
