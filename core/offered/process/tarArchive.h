// Extracts tar archives.
#pragma once

#include <string>

// Prepends `directoryPrefix` to the names of directories, and `filePrefix` to those of files, without adding a "/".
// Both and `archive` are paths on the phone. Skips links and devices. `verbose` prints the names. Returns 0 on success.
// On failure, stops and returns -1, and keeps the files that were already extracted.
int tarExtract(const std::string& archive, bool verbose, const std::string& directoryPrefix,
               const std::string& filePrefix);
