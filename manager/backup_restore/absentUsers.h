// Keeps files about absent users in the phone's flash. Names may have a folder: "unsent/4711_53xxdata.txt".
// Thread-safe.
#pragma once

#include <optional>
#include <set>
#include <string>

enum class IfFlashIsFull {
    keepInMemory,  // readers get the new content until the next restart, and then the previous content
    giveUp,        // the previous content stays
};

// Writes the file with that name. A file that already has this content keeps its age. Returns false if the flash is
// full.
bool storeForAbsentUser(const std::string& name, const std::string& content,
                        IfFlashIsFull ifFull = IfFlashIsFull::keepInMemory);

// Returns std::nullopt if there is no such file.
std::optional<std::string> readForAbsentUser(const std::string& name);
bool isOlderThanADay(const std::string& name);                 // also true for a file that is not in the flash
void copyAge(const std::string& from, const std::string& to);  // gives `to` the age of `from`, if both are in the flash
void deleteForAbsentUser(const std::string& name);

// Returns the names of the files in a folder such as "unsent/", without the folder.
std::set<std::string> filesOfAbsentUsers(const std::string& folder);
