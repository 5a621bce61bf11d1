// A picture in black and white, a bit for each pixel.
#pragma once

struct TwoColourPicture {
    int width = 0;
    int height = 0;
    // Row by row, each padded to whole bytes. The highest bit is the leftmost pixel; a set bit is white.
    const unsigned char* rows = nullptr;

    int rowBytes() const { return (width + 7) / 8; }
    bool isWhite(int x, int y) const { return rows[y * rowBytes() + x / 8] & (0x80 >> x % 8); }
};
