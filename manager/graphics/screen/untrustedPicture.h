// Decodes pictures from the network. Checks their size before memory is allocated, so that no picture can exhaust it.
#pragma once

#include <QImage>
#include <cstddef>

// Returns whether a picture has no more pixels than the area, although it may be wider or higher. False if it is empty.
bool pixelCountFits(int width, int height, int areaWidth, int areaHeight);

// Returns a null image if the data are not a valid JPEG or PNG, if the picture has more pixels than the area, or if it
// is wider or higher than MAX_PICTURE (pictureDecoder.h).
QImage decodeUntrustedPicture(const void* data, size_t size, int areaWidth, int areaHeight);
