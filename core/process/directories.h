// Creates and removes directories. Paths are those of the phone's own file system (platform/files/phonePath.h).
#pragma once

#include <string>

// Creates all parent directories of the file `path`. Returns 0 on success and -1 on failure.
int mkdirParents(const std::string& path);

// Removes a file, or a directory with its contents. Returns 0 on success, even if it did not exist, and -1 on failure
// or if the path is "/".
int remove_tree(const std::string& path);
