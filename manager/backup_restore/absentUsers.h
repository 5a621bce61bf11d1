// Files of users who have left: on the flash, or in memory as long as that has no room. Any task may call.
#pragma once

#include <optional>
#include <set>
#include <string>

enum class WithoutRoom { inMemory, notAtAll };
bool keepForAbsentUser(const std::string& name, const std::string& file,
                       WithoutRoom withoutRoom = WithoutRoom::inMemory);  // false: at best it lasts until a restart

std::optional<std::string> readForAbsentUser(const std::string& name);
bool isOfYesterday(const std::string& name);  // or older, or only in memory
void dropForAbsentUser(const std::string& name);
std::set<std::string> filesOfAbsentUsers(const std::string& folder);  // their plain names
