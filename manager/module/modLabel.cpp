#include "manager/module/modLabel.h"

#include <QFontMetrics>
#include <QImage>
#include <QPainter>

#include "manager/data/setting.h"
#include "manager/graphics/line/iconContainer.h"
#include "manager/graphics/surface/fontTable.h"
#include "manager/graphics/surface/pictureDecoder.h"
#include "manager/resources/resourceManager.h"

namespace {

struct LabelLayout {
    int width;
    int height;
    int textSize;
    int baseline;
    int left;  // a text that is too long starts here, and is truncated at its end
};
constexpr LabelLayout LARGE_LABEL = {128, 20, 16, 15, 0};
constexpr LabelLayout SMALL_LABEL = {120, 14, 14, 12, 15};

QImage blankPicture(int width, int height) {
    QImage picture(width, height, QImage::Format_RGB32);
    picture.fill(Qt::white);
    return picture;
}

std::vector<uint8_t> oneBitRows(const QImage& picture) {
    constexpr int DARK = 128;
    std::vector<uint8_t> rows(picture.width() / 8 * picture.height());
    for (int y = 0; y < picture.height(); ++y)
        for (int x = 0; x < picture.width(); ++x)
            if (qGray(picture.pixel(x, y)) < DARK)
                rows[(y * picture.width() + x) / 8] |= 0x80 >> x % 8;
    return rows;
}

QFont labelFont(const LanguageFont& language, int size) {
    QFont font(language.families());
    font.setPixelSize(size);
    font.setBold(true);
    font.setStyleStrategy(QFont::NoAntialias);
    return font;
}

// Returns how many pixels lower a text of this language must be drawn in a large label.
int baselineShift(std::string_view language) {
    return language == "Korean" ? 2 : language == "Large" ? 1 : 0;
}

}  // namespace

std::vector<uint8_t> modlabel_draw_text(std::u16string_view text, ModuleKind kind) {
    const bool isSmall = kind == ModuleKind::rvk12;
    const LabelLayout& layout = isSmall ? SMALL_LABEL : LARGE_LABEL;
    const std::string language = setting<eDATA_NVLANGFONTNAME>();
    const QFont font = labelFont(languageFont(language), layout.textSize);
    const QString shown = inLegibleForms(text);

    QImage picture = blankPicture(layout.width, layout.height);
    QPainter painter(&picture);
    painter.setFont(font);
    painter.setPen(Qt::black);
    const int left = layout.width - QFontMetrics(font).horizontalAdvance(shown);
    painter.drawText(std::max(left, layout.left), layout.baseline + (isSmall ? 0 : baselineShift(language)), shown);
    painter.end();
    return oneBitRows(picture);
}

std::vector<uint8_t> modlabel_draw_icon(int icon, ModuleKind kind) {
    const bool isSmall = kind == ModuleKind::rvk12;
    const std::string name =
        isSmall ? CIconContainer::getIconImageName(icon, false) : CIconContainer::getModuleIconImageName(icon, false);
    const Resource file = CResourceManager::getInstance().getResource(name);
    QImage picture = blankPicture(16, isSmall ? 14 : 16);
    if (file) {
        const int side = isSmall ? 13 : 15;
        QPainter(&picture).drawImage(QPoint(0, 0), decodePicture(file.bytes.data(), file.bytes.size()),
                                     QRect(0, 0, side, side));
    }
    return oneBitRows(picture);
}
