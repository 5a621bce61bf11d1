// One unit of a text in UTF-16. Texts in messages, settings and screens consist of them.
#pragma once

using UNICODE_CHAR = char16_t;
