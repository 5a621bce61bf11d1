// Makes and removes directories. Paths are those of the phone's own file system (platform/files/phonePath.h).
#pragma once

#include <string>

// Makes the directory in which the file `path` will lie, with all directories above it. 0: done. -1: it has failed.
int mkdirParents(const std::string& path);

// Removes a file, or a directory with all that is in it. 0: it is gone, or did not exist. -1: it has failed, or the
// path is "/".
int remove_tree(const std::string& path);
