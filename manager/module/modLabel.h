// Modules have no fonts: the phone draws their labels and icons, one bit a pixel. 0 is light, and each row begins with
// the first bit of an octet. From any task.
#pragma once

#include <string_view>
#include <vector>

#include "manager/module/moduleKind.h"

// 20 rows of 128 pixels; 14 rows of 120 on the small labels of the kind rvk12.
std::vector<uint8_t> modlabel_draw_text(std::u16string_view text, ModuleKind kind);

// 16 rows of 16 pixels, or 14. Blank for a number without a picture.
std::vector<uint8_t> modlabel_draw_icon(int icon, ModuleKind kind);
