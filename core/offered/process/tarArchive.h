// Unpacks TAR archives.
#pragma once

#include <string>

// Puts directoryPrefix before the names of directories, and filePrefix before those of files, without adding a "/".
// Both prefixes and `archive` are paths on the phone. Links and devices are left out. `verbose`: prints the names.
// 0: done. -1: an error has stopped it; the files that were complete by then stay.
int tarExtract(const std::string& archive, bool verbose, const std::string& directoryPrefix,
               const std::string& filePrefix);
