// Keeps files about absent users on the phone's flash. A file for which the flash has no room can be kept in memory
// until the next restart. Names may begin with a folder: "unsent/4711_53xxdata.txt". Any task may call.
#pragma once

#include <optional>
#include <set>
#include <string>

enum class IfFlashIsFull { keepInMemory, giveUp };

// Replaces the file with that name. False: the flash is full, and the file is only in memory, or with `giveUp` not
// kept.
bool keepForAbsentUser(const std::string& name, const std::string& file,
                       IfFlashIsFull ifFull = IfFlashIsFull::keepInMemory);

std::optional<std::string> readForAbsentUser(const std::string& name);  // none: there is no such file
bool isOlderThanADay(const std::string& name);                          // also true if the flash has no such file
void copyAge(const std::string& from, const std::string& to);           // the file `to` now counts as old as `from`
void dropForAbsentUser(const std::string& name);                        // deletes the file
std::set<std::string> filesOfAbsentUsers(const std::string& folder);    // the names in that folder, without the folder
