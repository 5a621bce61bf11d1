// Links that do not open a page, but use the phone: they call a number, add a contact or press a key.
#pragma once

#include <string_view>

// Executes the link, but only if the user has initiated it: a page must not use the phone on its own. Returns true if
// it is such a link, even if it was not executed.
bool followPhoneLink(std::string_view href, bool isUserInitiated);
