#include <algorithm>
#include <array>

#include "manager/resources/resourceManager.h"

namespace {

constexpr uint8_t MARKER = 0xFF;
constexpr uint8_t BASELINE_FRAME = 0xC0;

uint16_t number(std::span<const uint8_t> data, size_t at) {
    return static_cast<uint16_t>(data[at] << 8 | data[at + 1]);
}

bool isJfif(std::span<const uint8_t> data) {
    constexpr std::array<uint8_t, 4> start = {0xFF, 0xD8, 0xFF, 0xE0};
    constexpr std::array<uint8_t, 5> label = {'J', 'F', 'I', 'F', 0};
    return data.size() > 10 && std::ranges::equal(data.first(4), start) &&
           std::ranges::equal(data.subspan(6, label.size()), label);
}

}  // namespace

bool GetJpegImageSize(std::span<const uint8_t> data, uint16_t& width, uint16_t& height) {
    if (!isJfif(data))
        return false;
    size_t segment = 2;  // a marker, then the segment's length, which counts itself
    while (segment + 8 < data.size() && data[segment] == MARKER) {
        if (data[segment + 1] == BASELINE_FRAME) {
            height = number(data, segment + 5);
            width = number(data, segment + 7);
            return true;
        }
        segment += 2 + number(data, segment + 2);
    }
    return false;
}
