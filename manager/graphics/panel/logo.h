// The name of the picture with the maker's logo.
#pragma once

#include "manager/graphics/display/displayLayout.h"

constexpr const char* logoPicture(const DisplayLayout& layout) {
    return layout.kind == DisplayLayout::small ? "res://logo/logo_5308.jpg"
                                               : "res://5311/common/background/logo_rebrand_5311.png";
}
