/*
 * Turns encoded picture data into QImages in one of two pixel formats, and reads a JPEG's size
 * from its header alone. Named pictures are first looked up as a resource, in the large version
 * where the display has one, and then go through the same decoder as raw data. Failures give a
 * null image or false. Nothing is kept between calls.
 */
#include "manager/graphics/surface/pictureDecoder.h"

#include <QBuffer>
#include <QImageReader>
#include <cstdint>

#include "manager/graphics/display/displayLayout.h"
#include "manager/resources/resourceManager.h"
#include "platform/octets/octetReader.h"

namespace {

Resource resourceForDisplay(const std::string& name) {
    constexpr std::string_view PREFIX = "res://";
    CResourceManager& resources = CResourceManager::getInstance();
    if (name.starts_with(PREFIX) && ordinaryLayout().isLarge())
        if (const Resource larger = resources.getResource("res://large/" + name.substr(PREFIX.size())))
            return larger;
    return resources.getResource(name);
}

}  // namespace

QImage decodePicture(const void* data, size_t size) {
    if (!data || size == 0)
        return {};
    // Wraps the data without copying them, so they must stay valid until read() is done.
    QByteArray bytes = QByteArray::fromRawData(static_cast<const char*>(data), static_cast<qsizetype>(size));
    QBuffer buffer(&bytes);
    buffer.open(QIODevice::ReadOnly);
    QImageReader reader(&buffer);
    // Comes from the header. If the size is unknown, it is -1 x -1, passes the check, and read()
    // decides.
    const QSize dimensions = reader.size();
    if (dimensions.width() > MAX_PICTURE || dimensions.height() > MAX_PICTURE)
        return {};
    const QImage picture = reader.read();
    if (picture.isNull())
        return {};
    return picture.convertToFormat(picture.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied
                                                             : QImage::Format_RGB32);
}

QImage decodeNamedPicture(const std::string& name) {
    const Resource resource = resourceForDisplay(name);
    return decodePicture(resource.bytes.data(), resource.bytes.size());
}

bool readJpegFrameSize(const void* data, size_t size, int* width, int* height) {
    const auto* bytes = static_cast<const uint8_t*>(data);
    if (!bytes || size < 3 || bytes[0] != 0xff || bytes[1] != 0xd8)
        return false;
    constexpr int SCAN = 0xda, END = 0xd9, FIRST_FRAME = 0xc0, LAST_FRAME = 0xc3;
    OctetReader reader({bytes + 2, size - 2});
    while (reader.u8() == 0xff) {
        const int marker = reader.u8();
        const size_t length = reader.u16();  // includes itself
        if (marker == SCAN || marker == END)
            break;
        // The frame header stores the height before the width. Both are read before either is
        // assigned, so a truncated header changes neither.
        if (marker >= FIRST_FRAME && marker <= LAST_FRAME) {
            reader.skip(1);  // the precision
            const int rows = reader.u16(), columns = reader.u16();
            if (!reader.failed()) {
                *height = rows;
                *width = columns;
            }
            break;
        }
        reader.skip(length - 2);
    }
    return true;
}
