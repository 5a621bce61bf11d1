// Unpacks TAR archives.
#pragma once

#include <string>

// Directories go below one prefix and files below the other; both are joined to the names as they stand, and all paths
// are the phone's own. Links and devices are left out. 0, or -1 at the first fault.
int tarExtract(const std::string& archive, bool verbose, const std::string& directoryPrefix,
               const std::string& filePrefix);
