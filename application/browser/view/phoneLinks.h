// Links that lead to no page: they call a number, save it as a contact or press a key of the phone.
#pragma once

#include <string_view>

bool followPhoneLink(std::string_view href);  // false: it leads to a page
