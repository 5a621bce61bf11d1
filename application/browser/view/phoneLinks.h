// Links that lead to no page, but use the phone: they call a number, add a contact or press a key.
#pragma once

#include <string_view>

// Does what the link says, but only if the user has chosen it: a page must not use the phone by itself. True: it is
// such a link, even if nothing was done.
bool followPhoneLink(std::string_view href, bool isUserInitiated);
