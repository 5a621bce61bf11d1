// A black-and-white bitmap with one bit per pixel.
#pragma once

struct TwoColourPicture {
    int width = 0;
    int height = 0;
    // Each row is padded to whole bytes. The most significant bit is the leftmost pixel; 1 is white.
    const unsigned char* rows = nullptr;

    int rowBytes() const { return (width + 7) / 8; }
    bool isWhite(int x, int y) const { return rows[y * rowBytes() + x / 8] & (0x80 >> x % 8); }
};
