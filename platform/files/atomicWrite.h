// Replaces a file as a whole. Whatever happens meanwhile, also a power failure, readers find either the old content or
// the new one.
#pragma once

#include <filesystem>
#include <string_view>

#include "platform/files/phonePath.h"

inline constexpr auto OWNER_ONLY = std::filesystem::perms::owner_read | std::filesystem::perms::owner_write;

// The folder must exist. False: the new content is not there, or a power failure may still undo it.
bool atomicWrite(const MachinePath& path, std::string_view bytes, std::filesystem::perms permissions = OWNER_ONLY);

// The same for content that is in another file already. That file must be closed, and on the same file system. After a
// failure it may still be there.
bool atomicRename(const MachinePath& written, const MachinePath& path);
