// Draws the labels and icons for the button modules, which have no fonts of their own. Thread-safe.
//
// An image has one bit per pixel, row by row; 1 is dark. The leftmost of eight pixels is the highest bit of their byte.
#pragma once

#include <string_view>
#include <vector>

#include "manager/module/moduleKind.h"

// Draws a label of 20 rows of 128 pixels, or 14 rows of 120 pixels for the kind rvk12. The text is right-aligned, and
// truncated if it is too long.
std::vector<uint8_t> modlabel_draw_text(std::u16string_view text, ModuleKind kind);

// Draws an icon of 16 rows of 16 pixels, or 14 rows for the kind rvk12. It is blank if there is no icon with this
// number.
std::vector<uint8_t> modlabel_draw_icon(int icon, ModuleKind kind);
