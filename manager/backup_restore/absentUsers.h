// Stores files of absent users on the phone's flash; in memory, until the next restart, those for which the flash has
// no room. Any task may call.
#pragma once

#include <optional>
#include <set>
#include <string>

enum class IfFlashIsFull { keepInMemory, giveUp };

// True when the file is on the flash.
bool keepForAbsentUser(const std::string& name, const std::string& file,
                       IfFlashIsFull ifFull = IfFlashIsFull::keepInMemory);

std::optional<std::string> readForAbsentUser(const std::string& name);
bool isOlderThanADay(const std::string& name);  // also true for a file that is only in memory
void copyAge(const std::string& from,
             const std::string& to);  // both are names of files: `to` then counts as old as `from`
void dropForAbsentUser(const std::string& name);
std::set<std::string> filesOfAbsentUsers(const std::string& folder);  // their names without the folder
