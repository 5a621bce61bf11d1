/*
 * Arranges pictures in rows on a single image, from left to right and top to bottom. A first pass
 * over the pictures fixes the position of each cell and the height of the sheet, because the image
 * cannot be created before its height is known. A second pass moves the painter to each stored
 * position and draws the cell there as if it were at the origin.
 */
#include "tools/pictures/contactSheet.h"

#include <QFontDatabase>
#include <QPainter>

namespace {

constexpr int COLUMN = 260;
constexpr int COLUMNS = 6;

// The 16 pixels below the picture hold its name: drawCell puts the baseline 13 pixels below, which
// leaves 3 for descenders.
int cellHeight(const SheetPicture& picture, int scale) {
    return picture.image.height() * scale + 16;
}

void drawCell(QPainter& painter, const SheetPicture& picture, int scale) {
    QSize size = picture.image.size() * scale;
    int second = size.width() * 3 < COLUMN ? size.width() + 12 : 0;  // 0 for wide pictures, which are shown once
    painter.fillRect(0, 0, size.width() + 4, size.height() + 4, Qt::white);
    painter.drawImage(QRect(QPoint(2, 2), size), picture.image);
    if (second) {
        painter.fillRect(second, 0, size.width() + 4, size.height() + 4, QColor(0x94, 0xCD, 0xFC));
        painter.drawImage(QRect(QPoint(second + 2, 2), size), picture.image);
        painter.fillRect(2 * second, 0, size.width() + 4, size.height() + 4, QColor(0x70, 0, 0));
        painter.drawImage(QRect(QPoint(2 * second + 2, 2), size), picture.image);
    }
    painter.drawText(0, size.height() + 13, QString::fromStdString(picture.name.substr(picture.name.rfind('/') + 1)));
}

}  // namespace

QImage contactSheet(const std::vector<SheetPicture>& pictures, int scale) {
    std::vector<QPoint> positions;
    int x = 0;
    int y = 0;
    int rowHeight = 0;
    for (const SheetPicture& picture : pictures) {
        // Counts the columns that the picture spans: 100 pixels take (100 + 260) / 260 = 1, and
        // 480 take 2. Exactly 260 also take 2, which leaves space for the border.
        int width = std::max(1, (picture.image.width() * scale + COLUMN) / COLUMN);
        if (x + width > COLUMNS && x > 0) {
            x = 0;
            y += rowHeight;
            rowHeight = 0;
        }
        positions.emplace_back(x * COLUMN, y);
        x += width;
        // The tallest cell determines where the next row starts, with 4 pixels between the rows.
        rowHeight = std::max(rowHeight, cellHeight(picture, scale) + 4);
    }
    QImage sheet(COLUMN * COLUMNS, y + rowHeight, QImage::Format_RGB32);
    sheet.fill(QColor(0xD8, 0xDC, 0xE0));
    QPainter painter(&sheet);
    int family = QFontDatabase::addApplicationFont(LETTER_FONT);
    QFont font(QFontDatabase::applicationFontFamilies(family).value(0));
    font.setPixelSize(9);
    painter.setFont(font);
    for (size_t i = 0; i < pictures.size(); ++i) {
        // Translations add up, so the previous cell's must be removed first.
        painter.resetTransform();
        painter.translate(positions[i]);
        drawCell(painter, pictures[i], scale);
    }
    return sheet;
}
