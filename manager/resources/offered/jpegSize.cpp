#include "manager/resources/offered/jpegSize.h"

#include <algorithm>
#include <array>

#include "platform/octets/octetReader.h"

namespace {

constexpr uint8_t MARKER = 0xFF;
constexpr uint8_t BASELINE_FRAME = 0xC0;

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
    constexpr size_t START_BYTES = 2, LENGTH_BYTES = 2, PRECISION_BYTES = 1;
    OctetReader reader(data.subspan(START_BYTES));
    while (reader.u8() == MARKER) {
        const uint8_t kind = reader.u8();
        const size_t length = reader.u16();  // includes its own two bytes
        if (kind != BASELINE_FRAME) {
            reader.skip(length - LENGTH_BYTES);
            continue;
        }
        reader.skip(PRECISION_BYTES);
        const uint16_t rows = reader.u16(), columns = reader.u16();
        if (reader.failed())
            break;
        height = rows;
        width = columns;
        return true;
    }
    return false;
}
