#include "manager/graphics/surface/pictureDecoder.h"

#include <QBuffer>
#include <QImageReader>
#include <cstdint>

#include "manager/graphics/display/displayLayout.h"
#include "manager/resources/resourceManager.h"

namespace {

Resource formOfThisDisplay(const std::string& name) {
    constexpr std::string_view HELD = "res://";
    CResourceManager& resources = CResourceManager::getInstance();
    if (name.starts_with(HELD) && ordinaryLayout().isLarge())
        if (const Resource larger = resources.getResource("res://large/" + name.substr(HELD.size())))
            return larger;
    return resources.getResource(name);
}

}  // namespace

QImage decodePicture(const void* data, size_t size) {
    if (!data || size == 0)
        return {};
    QByteArray bytes = QByteArray::fromRawData(static_cast<const char*>(data), static_cast<qsizetype>(size));
    QBuffer buffer(&bytes);
    buffer.open(QIODevice::ReadOnly);
    QImageReader reader(&buffer);
    const QSize dimensions = reader.size();
    if (dimensions.width() > LARGEST_PICTURE || dimensions.height() > LARGEST_PICTURE)
        return {};
    const QImage picture = reader.read();
    if (picture.isNull())
        return {};
    return picture.convertToFormat(picture.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied
                                                             : QImage::Format_RGB32);
}

QImage decodeNamedPicture(const std::string& name) {
    const Resource resource = formOfThisDisplay(name);
    return decodePicture(resource.bytes.data(), resource.bytes.size());
}

bool readJpegFrameSize(const void* data, size_t size, int* width, int* height) {
    const auto* bytes = static_cast<const uint8_t*>(data);
    if (!bytes || size < 3 || bytes[0] != 0xff || bytes[1] != 0xd8)
        return false;
    constexpr int SCAN = 0xda, END = 0xd9;
    size_t at = 2;
    while (at + 9 <= size && bytes[at] == 0xff) {
        const int marker = bytes[at + 1];
        if (marker == SCAN || marker == END)
            break;
        if (marker >= 0xc0 && marker <= 0xc3) {
            *height = bytes[at + 5] << 8 | bytes[at + 6];
            *width = bytes[at + 7] << 8 | bytes[at + 8];
            break;
        }
        at += 2 + (bytes[at + 2] << 8 | bytes[at + 3]);
    }
    return true;
}
