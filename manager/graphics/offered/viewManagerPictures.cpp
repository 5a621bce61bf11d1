// The view manager's functions that return pictures.
#include <QPainter>

#include "manager/graphics/panel/backgroundPictures.h"
#include "manager/graphics/panel/logo.h"
#include "manager/graphics/screen/browserPage.h"
#include "manager/graphics/screen/untrustedPicture.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/graphics/surface/pictureDecoder.h"
#include "manager/resources/resourceManager.h"
#include "platform/console/console.h"

namespace {

StoredPicture storedPicture(std::string_view name) {
    const std::span<const uint8_t> bytes = CResourceManager::getInstance().getResource(name).bytes;
    const QSize size = decodePicture(bytes.data(), bytes.size()).size();
    return {bytes, size.width(), size.height()};
}

}  // namespace

StoredPicture CViewManager::getCheckboxImages(int layoutKind) const {
    if (layoutKind != DisplayLayout::medium)
        return {};
    return storedPicture(PLAIN_BACKGROUND_PICTURE);
}

StoredPicture CViewManager::getListLineBackground(bool highlighted) const {
    return storedPicture(highlighted ? "res://5311/common/line/line_basic_selected.jpg"
                                     : "res://5311/common/line/line_basic_normal.jpg");
}

StoredPicture CViewManager::getLogoSize() const {
    return storedPicture(logoPicture(getModelLayout()));
}

std::shared_ptr<const QImage> CViewManager::getScreenImage() const {
    return shownBrowserPage();
}

std::shared_ptr<QImage> CViewManager::getImageBuffer(int index, int width, int height, bool create) {
    const DisplayLayout& layout = getModelLayout();
    DisplayLock lock;
    std::shared_ptr<QImage>& buffer = m_imageBuffers[index];
    if (!create || (buffer && buffer->size() == QSize(width, height)))
        return buffer;
    if (!pixelCountFits(width, height, layout.width, layout.height))
        return nullptr;
    buffer = std::make_shared<QImage>(width, height, QImage::Format_ARGB32_Premultiplied);
    buffer->fill(Qt::transparent);
    return buffer;
}

int DrawImageBlob(const void* data, int x, int y, int width, int height, int, int size, int index) {
    if (!data)
        return 1;
    if (size <= 0) {
        printLine("len is 0");
        return 0;
    }
    const std::shared_ptr<QImage> buffer = CViewManager::getInstance()->getImageBuffer(index, width, height, true);
    const QImage picture = buffer ? decodeUntrustedPicture(data, size, width, height) : QImage();
    if (picture.isNull())
        return 0;
    DisplayLock lock;
    QPainter(buffer.get()).drawImage(x, y, picture);
    return 1;
}
