// Decodes JPEG and PNG pictures for drawing. Their bytes tell the format, not their names.
#pragma once

#include <QImage>
#include <cstddef>
#include <string>

// The greatest width and height in pixels. Larger pictures are refused before they take any memory: some come from the
// network.
constexpr int MAX_PICTURE = 4096;

// A null image when the bytes are not a picture, or one that is too large.
QImage decodePicture(const void* data, size_t size);

// One of the phone's own pictures, by a name such as "res://5311/icon/icon_handset.jpg"; a null image when there is
// none. On a 480 x 272 display the picture's larger version counts, if it has one.
QImage decodeNamedPicture(const std::string& name);

// Reads the size of a JPEG without decoding it. False: the bytes are not a JPEG. True without a change of width and
// height: it is a JPEG, but does not tell its size before the picture data.
bool readJpegFrameSize(const void* data, size_t size, int* width, int* height);
