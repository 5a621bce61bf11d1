/*
 * Translates the names in tuning files into block types, and block types into element ids and
 * tunable fields. The tables depend on the order of BlockType: BLOCKS is indexed by it, and FIELDS
 * is sorted by it.
 */
#include "manager/audio/tuning/blockCatalogue.h"

#include <algorithm>
#include <array>

#include "platform/tables/rowFor.h"

namespace {

using enum BlockType;

// 0: there is no such instance.
constexpr struct {
    std::string_view name;
    // Zeros inside a row keep later instances in place: FIR has none at 3, but 82 at 4.
    std::array<ElementId, 16> elements;
} BLOCKS[] = {
    {"ACL", {16, 17, 18, 19, 20, 21, 22, 23}},
    {"ADD", {24, 25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 35, 36, 37, 38, 39}},
    {"AG3", {44, 45, 46, 47, 48, 49, 50, 51}},
    {"C2S", {53, 54, 55}},
    {"DN2", {58}},
    {"EAC", {59}},
    {"EEQ", {60, 61, 62, 63, 64, 65, 66, 67, 68, 69, 70, 71, 72, 73}},
    {"EQU", {74, 75, 76, 77, 78, 0, 79}},
    {"FIR", {79, 80, 81, 0, 82, 83, 84, 85, 86, 87, 0, 88}},
    {"FNR", {89, 90}},
    {"HPF", {99, 100, 101, 102, 104}},
    {"IPI", {103}},
    {"OPI", {114}},
    {"SMU", {129, 130, 131, 132}},
    {"SSR", {133, 133, 134, 135}},
    {"SSW", {136, 137, 138, 139}},
    {"UP2", {155, 156, 157}},
    {"V2", {158, 159, 160, 161, 162, 163, 164, 165}},
};

constexpr Field FIELDS[] = {
#include "manager/audio/tuning/blockFields.def"
};
// The binary search in fieldsOf() needs this order.
static_assert(std::ranges::is_sorted(FIELDS, {}, &Field::block));

}  // namespace

std::optional<BlockType> blockTypeNamed(std::string_view name) {
    // The row number becomes the enumerator: "ADD" is row 1 and BlockType::ADD is 1.
    for (const auto& block : BLOCKS)
        if (block.name == name)
            return static_cast<BlockType>(&block - BLOCKS);
    return std::nullopt;
}

ElementId elementOf(BlockType type, int instance) {
    // at() throws for an instance above 15, but a 0 from the table is returned as it is.
    return rowFor(BLOCKS, type).elements.at(instance);
}

std::span<const Field> fieldsOf(BlockType type) {
    return std::ranges::equal_range(FIELDS, type, {}, &Field::block);
}
