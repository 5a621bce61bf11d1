// Draws the labels and icons for the button modules, which have no fonts of their own. Any task may call.
//
// A picture has one bit for each pixel, row by row; 1 is dark. Each row begins with the highest bit of a new octet.
#pragma once

#include <string_view>
#include <vector>

#include "manager/module/moduleKind.h"

// Draws a label: 20 rows of 128 pixels; for the kind rvk12, 14 rows of 120 pixels. The text stands at the right; one
// that is too long is cut at its end.
std::vector<uint8_t> modlabel_draw_text(std::u16string_view text, ModuleKind kind);

// 16 rows of 16 pixels; for the kind rvk12, 14 rows. The picture is blank if there is no icon with this number.
std::vector<uint8_t> modlabel_draw_icon(int icon, ModuleKind kind);
