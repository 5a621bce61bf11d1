// Links that lead to no page: they call a number, save it as a contact or press a key of the phone. Where no user can
// have wanted that, they do nothing.
#pragma once

#include <string_view>

bool followPhoneLink(std::string_view href, bool isWanted);  // false: it leads to a page
