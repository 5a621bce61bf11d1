// What a server in trouble, or whoever stands before it, sends in the place of a file.
#pragma once

#include <string_view>

bool isWebPage(std::string_view content);
