// Replaces a file as a whole: whatever happens on the way, its readers find the old bytes or the new ones.
#pragma once

#include <filesystem>
#include <string_view>

#include "platform/files/phonePath.h"

inline constexpr auto OWNER_ONLY = std::filesystem::perms::owner_read | std::filesystem::perms::owner_write;

// False: the file is what it was before, or may be so again after a power failure.
bool atomicWrite(const MachinePath& path, std::string_view bytes, std::filesystem::perms permissions = OWNER_ONLY);

// The same for a file that was written piece by piece under another name, and is closed.
bool atomicRename(const MachinePath& written, const MachinePath& path);
