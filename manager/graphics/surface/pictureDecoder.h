// Decodes JPEG and PNG pictures for drawing. The format is detected from the data, not from the name.
#pragma once

#include <QImage>
#include <cstddef>
#include <string>

// The maximum width and height in pixels. Larger pictures are rejected before memory is allocated, since some come from
// the network.
constexpr int MAX_PICTURE = 4096;

// Returns a null image if the data are not a picture, or if the picture is too large.
QImage decodePicture(const void* data, size_t size);

// Decodes one of the phone's own pictures, with a name such as "res://5311/icon/icon_handset.jpg". On a 480 x 272
// display, uses the larger version of the picture if there is one. Returns a null image if the picture does not exist.
QImage decodeNamedPicture(const std::string& name);

// Reads the size of a JPEG without decoding it. Returns false if the data are not a JPEG. Returns true but leaves width
// and height unchanged if a JPEG has no size before its picture data.
bool readJpegFrameSize(const void* data, size_t size, int* width, int* height);
