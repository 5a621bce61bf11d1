// Links that lead to no page, but use the phone: they call a number, save a contact or press a key.
#pragma once

#include <string_view>

// Does what the link says. False: it is no such link, but leads to a page. If it is not user-initiated, the phone is
// not used, but the result is true all the same.
bool followPhoneLink(std::string_view href, bool isUserInitiated);
