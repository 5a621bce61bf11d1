#include "core/offered/files/tlvByteOrder.h"

#include "core/files/tlv.h"

namespace {

enum class Order { Little, Big };

// Returns the size of the numbers in a value. It is 1 if the value is the same in both byte orders.
size_t widthOf(TLV_Tag tag) {
    const int largestClass = isVariableTag(tag) ? 2 : 3;
    return tagClass(tag) <= largestClass ? size_t{1} << tagClass(tag) : 1;
}

void reverseEach(std::span<uint8_t> bytes, size_t width) {
    for (; bytes.size() >= width; bytes = bytes.subspan(width))
        std::ranges::reverse(bytes.first(width));
}

void convert(std::span<uint8_t> container, Order wanted) {
    for (std::span<uint8_t> rest = container; rest.size() >= CTlv::HEADER;) {
        // A header can only be read while it is little-endian.
        const std::span<uint8_t> header = rest.first(CTlv::HEADER);
        if (wanted == Order::Little)
            reverseEach(header, 4);
        const CTlv record(rest.data(), rest.data() + rest.size());
        const TLV_Tag tag = record.tag();
        const std::span<uint8_t> value =
            rest.subspan(CTlv::HEADER, record.isContainer() ? 0 : record.end() - record.value());
        rest = rest.subspan(header.size() + value.size());

        if (tag == eTAG_TLV_CHECKSUM && value.size() == 4 && rest.empty() && header.data() != container.data()) {
            const uint32_t checksum = tlvChecksum(container.data() + CTlv::HEADER, header.data());
            for (size_t i = 0; i < value.size(); ++i)
                value[wanted == Order::Little ? i : 3 - i] = static_cast<uint8_t>(checksum >> 8 * i);
        } else {
            reverseEach(value, widthOf(tag));
        }
        if (wanted == Order::Big)
            reverseEach(header, 4);
    }
}

}  // namespace

void tlvToBigEndian(std::span<uint8_t> container) {
    convert(container, Order::Big);
}

void tlvFromBigEndian(std::span<uint8_t> container) {
    convert(container, Order::Little);
}
