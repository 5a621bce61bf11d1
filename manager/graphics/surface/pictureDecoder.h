// Encoded pictures, JPEG or PNG by their bytes, into something that can be drawn.
#pragma once

#include <QImage>
#include <cstddef>
#include <string>

// Larger pictures are refused before they are decoded: they may come from the network.
constexpr int LARGEST_PICTURE = 4096;

// Null when the bytes are no picture or a too large one.
QImage decodePicture(const void* data, size_t size);

// A picture of the phone by name ("res://..."); null when there is none. The 480 x 272 displays get the larger form of
// a picture that they share with another one.
QImage decodeNamedPicture(const std::string& name);

// The size from the start-of-frame marker of a JPEG, without decoding it. False when the bytes are no JPEG; true
// without a size when no such marker comes before the picture data.
bool readJpegFrameSize(const void* data, size_t size, int* width, int* height);
