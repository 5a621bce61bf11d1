// Replaces a file as a whole: whatever happens on the way, its readers find the old bytes or the new ones.
#pragma once

#include <string>
#include <string_view>

// The path is the machine's own (see phonePath). False: the file could not be written and is what it was before. Only
// the phone's own user may read or change the file.
bool atomicWrite(const std::string& path, std::string_view bytes);
