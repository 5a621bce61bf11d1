// Returns true for an HTML page that a server, or a proxy in front of it, has sent instead of a file, to report an
// error.
#pragma once

#include <string_view>

bool isWebPage(std::string_view content);
