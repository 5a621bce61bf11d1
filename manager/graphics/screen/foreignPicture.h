// Pictures from the network, which must not decide how much memory the phone takes for them.
#pragma once

#include <QImage>
#include <cstddef>

// Whether a picture has some pixels, and no more than the area. It may have another shape, and is then cut.
bool fitsArea(int width, int height, int areaWidth, int areaHeight);

// Null for bytes that are no JPEG or PNG, and, before anything is decoded, for a picture that does not fit the area.
QImage decodeForeignPicture(const void* data, size_t size, int areaWidth, int areaHeight);
