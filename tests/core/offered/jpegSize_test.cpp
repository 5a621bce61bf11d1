/*
 * Checks that the picture size is read from a baseline JPEG frame header, and that other frame
 * types and truncated data are refused.
 */
#include "core/offered/pictures/jpegSize.h"

#include <gtest/gtest.h>

#include <vector>

namespace {

TEST(JpegSize, FromTheBaselineFrameOnly) {
    // Two segments must be skipped by their lengths, 16 and 4, before the frame at FF C0. There
    // the height, 33, comes before the width, 150.
    const std::vector<uint8_t> picture = {0xFF, 0xD8, 0xFF, 0xE0, 0, 16, 'J', 'F', 'I',  'F',  0,   1,
                                          1,    0,    0,    1,    0, 1,  0,   0,   0xFF, 0xDB, 0,   4,
                                          0,    0,    0xFF, 0xC0, 0, 17, 8,   0,   33,   0,    150, 3};
    uint16_t width = 0;
    uint16_t height = 0;
    EXPECT_TRUE(GetJpegImageSize(picture, width, height));
    EXPECT_EQ(width, 150);
    EXPECT_EQ(height, 33);

    auto progressive = picture;
    // Byte 27 is the C0 of the frame marker; C2 marks a progressive frame.
    progressive[27] = 0xC2;
    EXPECT_FALSE(GetJpegImageSize(progressive, width, height));
    // The last byte is not needed for the size, so the cut that lacks it alone is left out.
    for (size_t length = 0; length < picture.size() - 1; ++length) {
        const std::vector<uint8_t> cut(picture.begin(), picture.begin() + length);
        EXPECT_FALSE(GetJpegImageSize(cut, width, height)) << length;
    }
}

}  // namespace
