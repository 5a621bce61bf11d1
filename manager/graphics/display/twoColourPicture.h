// A picture in black and white, a bit for each pixel.
#pragma once

struct TwoColourPicture {
    int width = 0;
    int height = 0;
    const unsigned char* rows = nullptr;  // the highest bit comes first, a set bit is white

    int rowBytes() const { return (width + 7) / 8; }
    bool isWhite(int x, int y) const { return rows[y * rowBytes() + x / 8] & (0x80 >> x % 8); }
};
