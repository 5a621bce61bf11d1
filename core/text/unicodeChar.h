// A UTF-16 code unit, for example of the texts on the screen.
#pragma once

using UNICODE_CHAR = char16_t;
