// Replaces a file as a whole: whatever happens on the way, its readers find the old bytes or the new ones.
#pragma once

#include <filesystem>
#include <string_view>

#include "platform/files/phonePath.h"

inline constexpr auto OWNER_ONLY = std::filesystem::perms::owner_read | std::filesystem::perms::owner_write;

// False: the file could not be written and is what it was before.
bool atomicWrite(const MachinePath& path, std::string_view bytes, std::filesystem::perms permissions = OWNER_ONLY);
