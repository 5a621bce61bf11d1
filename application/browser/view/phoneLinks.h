// Links that lead to no page, but use the phone: they call a number, save a contact or press a key.
#pragma once

#include <string_view>

// False: the link leads to a page. If it is a link to the phone but not user-initiated, nothing happens, and the result
// is true.
bool followPhoneLink(std::string_view href, bool isUserInitiated);
