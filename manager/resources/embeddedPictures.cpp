#include "manager/resources/embeddedPictures.h"

#include <algorithm>
#include <iterator>

// Embeds the data file that the build has generated.
__asm__(
    ".section .rodata\n"
    "pictureData: .incbin \"" PICTURE_DATA
    "\"\n"
    ".byte 0\n"
    ".previous\n");
extern "C" const uint8_t pictureData[];

namespace {

struct Picture {
    std::string_view name;
    uint32_t offset;
    uint32_t size;
};

constexpr Picture pictures[] = {
#include PICTURE_INDEX
};
static_assert(std::ranges::is_sorted(pictures, {}, &Picture::name));

}  // namespace

std::span<const uint8_t> embeddedPicture(std::string_view name) {
    auto picture = std::ranges::lower_bound(pictures, name, {}, &Picture::name);
    if (picture == std::end(pictures) || picture->name != name)
        return {};
    return {pictureData + picture->offset, picture->size};
}
