/*
 * Opens a picture twice: first a reader looks only at the format and the announced size, then
 * decodePicture() runs if that size fits the area.
 */
#include "manager/graphics/screen/untrustedPicture.h"

#include <QBuffer>
#include <QImageReader>
#include <cstdint>

#include "manager/graphics/surface/pictureDecoder.h"

bool pixelCountFits(int width, int height, int areaWidth, int areaHeight) {
    // An unknown size comes as -1 by -1, whose product 1 would fit, hence the sign tests. 65536 by
    // 65536 needs 64 bits.
    return width > 0 && height > 0 && int64_t{width} * height <= int64_t{areaWidth} * areaHeight;
}

QImage decodeUntrustedPicture(const void* data, size_t size, int areaWidth, int areaHeight) {
    if (!data)
        return {};
    QByteArray bytes = QByteArray::fromRawData(static_cast<const char*>(data), static_cast<qsizetype>(size));
    QBuffer buffer(&bytes);
    buffer.open(QIODevice::ReadOnly);
    QImageReader reader(&buffer);
    if (reader.format() != "jpeg" && reader.format() != "png")
        return {};
    const QSize announced = reader.size();
    return pixelCountFits(announced.width(), announced.height(), areaWidth, areaHeight) ? decodePicture(data, size)
                                                                                        : QImage();
}
