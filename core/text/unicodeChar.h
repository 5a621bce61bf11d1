// One unit of a text in UTF-16, such as the texts on the screen.
#pragma once

using UNICODE_CHAR = char16_t;
