// Making and removing the directories of the phone's file system. Paths are the phone's own (see phonePath).
#pragma once

#include <string>

// Makes the directories that the path lacks above its last "/". 0 or -1.
int mkdirParents(const std::string& path);

// Removes a file, or a directory with all that is in it. 0, also when there was nothing, or -1 for the root itself.
int remove_tree(const std::string& path);
