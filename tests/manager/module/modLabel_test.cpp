/*
 * Draws labels and icons for button modules and checks the bitmaps by the position of their set
 * pixels rather than against stored pictures. inkOf() draws a label and returns the box around its
 * ink, which the label tests compare with the edges of the display. Each test first creates a
 * DisplayPicture for the model.
 */
#include "manager/module/modLabel.h"

#include <gtest/gtest.h>

#include "core/product/modelType.h"
#include "manager/data/setting.h"
#include "tests/support/displayPicture.h"

namespace {

// The bounds start inside out, so the first set pixel replaces them all. If there is none, right
// stays -1.
struct Ink {
    int left = 1000, right = -1, top = 1000, bottom = -1;
};

Ink inkOf(std::u16string_view text, ModuleKind kind) {
    const int width = kind == ModuleKind::rvk12 ? 120 : 128;
    const std::vector<uint8_t> rows = modlabel_draw_text(text, kind);
    Ink ink;
    // Pixels are packed row after row, eight to an octet, with the leftmost in the highest bit. At
    // width 120, place 130 is bit 0x20 of octet 16, which is column 10 of row 1.
    for (int place = 0; place < static_cast<int>(rows.size()) * 8; ++place)
        if (rows[place / 8] & 0x80 >> place % 8) {
            ink.left = std::min(ink.left, place % width);
            ink.right = std::max(ink.right, place % width);
            ink.top = std::min(ink.top, place / width);
            ink.bottom = std::max(ink.bottom, place / width);
        }
    return ink;
}

TEST(ModuleLabel, StandsAtTheRightUnlessItIsTooLong) {
    const DisplayPicture display(MODELTYPE5341);
    for (const ModuleKind kind : {ModuleKind::standard, ModuleKind::rvk12}) {
        const bool isSmall = kind == ModuleKind::rvk12;
        // Both limits lie four pixels before the right edge, at 120 and 128.
        EXPECT_GE(inkOf(u"ABC", kind).right, isSmall ? 116 : 124);
        EXPECT_GT(inkOf(u"ABC", kind).left, 60);
        const Ink wide = inkOf(u"WWWWWWWWWWWWWWW", kind);
        // A label that is too long starts at the left instead, which on the small display is about
        // 16 pixels in.
        EXPECT_GE(wide.left, isSmall ? 15 : 0);
        EXPECT_LE(wide.left, isSmall ? 17 : 2);
        EXPECT_EQ(inkOf(u"", kind).right, -1);
    }
}

TEST(ModuleLabel, StandsLowerInKorean) {
    const DisplayPicture display(MODELTYPE5341);
    const Ink usual = inkOf(u"ABC", ModuleKind::standard);
    setSetting<eDATA_NVLANGFONTNAME>("Korean");
    EXPECT_EQ(inkOf(u"ABC", ModuleKind::standard).top, usual.top + 2);
    // The font setting is global, so it is set back for the tests that follow.
    setSetting<eDATA_NVLANGFONTNAME>("Default");
}

TEST(ModuleIcon, IsBlankWithoutAPicture) {
    const DisplayPicture display(MODELTYPE5341);
    const auto isBlank = [](const std::vector<uint8_t>& rows) {
        return std::ranges::all_of(rows, [](uint8_t octet) { return octet == 0; });
    };
    EXPECT_EQ(modlabel_draw_icon(10, ModuleKind::standard).size(), 32);
    EXPECT_EQ(modlabel_draw_icon(10, ModuleKind::rvk12).size(), 28);
    EXPECT_FALSE(isBlank(modlabel_draw_icon(10, ModuleKind::standard)));
    EXPECT_FALSE(isBlank(modlabel_draw_icon(10, ModuleKind::rvk12)));
    // Even without a picture an icon is drawn, but with no pixel set.
    EXPECT_TRUE(isBlank(modlabel_draw_icon(1, ModuleKind::standard)));
}

}  // namespace
