// Replaces files atomically: readers find either the old content or the new one, even after a power failure.
//
// A MachinePath is the path of one of the phone's files on this machine, as returned by phonePath (phonePath.h).
#pragma once

#include <filesystem>
#include <string_view>

#include "platform/files/phonePath.h"

inline constexpr auto OWNER_ONLY = std::filesystem::perms::owner_read | std::filesystem::perms::owner_write;

// The folder must exist. Returns false if the new content was not written, or if a power failure may still undo it.
bool atomicWrite(const MachinePath& path, std::string_view bytes, std::filesystem::perms permissions = OWNER_ONLY);

// Does the same with content that is already in another file, which must be closed and on the same file system. After a
// failure, that file may still exist.
bool atomicRename(const MachinePath& written, const MachinePath& path);
