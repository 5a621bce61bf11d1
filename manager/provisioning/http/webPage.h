// Recognises an HTML page that a server, or a proxy in front of it, has sent in place of a file, to report an error.
#pragma once

#include <string_view>

bool isWebPage(std::string_view content);
