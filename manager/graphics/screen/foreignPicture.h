// Decodes pictures from the network. Their size is checked first, so that no picture can make the phone run out of
// memory.
#pragma once

#include <QImage>
#include <cstddef>

// Whether a picture has no more pixels than the area. It may still be wider or higher. False for an empty picture.
bool pixelCountFits(int width, int height, int areaWidth, int areaHeight);

// A null image when the bytes cannot be read as a JPEG or PNG, when the picture has more pixels than the area, or
// when it is wider or higher than MAX_PICTURE (pictureDecoder.h).
QImage decodeForeignPicture(const void* data, size_t size, int areaWidth, int areaHeight);
