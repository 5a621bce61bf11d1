// Keeps files about absent users on the phone's flash. Names may begin with a folder: "unsent/4711_53xxdata.txt". Any
// task may call.
#pragma once

#include <optional>
#include <set>
#include <string>

enum class IfFlashIsFull {
    keepInMemory,  // the new content counts until the next restart, and then the former content
    giveUp,        // the former content stays
};

// Replaces the file with that name. A file that has this content already keeps its age. False: the flash cannot take
// the new content.
bool storeForAbsentUser(const std::string& name, const std::string& content,
                        IfFlashIsFull ifFull = IfFlashIsFull::keepInMemory);

std::optional<std::string> readForAbsentUser(const std::string& name);  // none: there is no such file
bool isOlderThanADay(const std::string& name);                          // also true for a file that is not on the flash
void copyAge(const std::string& from, const std::string& to);  // gives `to` the age of `from`, if the flash has both
void deleteForAbsentUser(const std::string& name);             // deletes the file

// Returns the names of the files in a folder such as "unsent/", without the folder.
std::set<std::string> filesOfAbsentUsers(const std::string& folder);
