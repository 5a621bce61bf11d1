/*
 * Draws symbols as icons, in one of two ways. Coloured icons are antialiased shapes with a
 * contrasting outline. Black-and-white icons come from pixels in the table or, without these, from
 * the symbol: gridFitted tries many slightly different placements, edgeBlur rates each, and the
 * sharpest is converted to pixels with a threshold. Both ways use fittingScale and placed to bring
 * a symbol from its grid into a box.
 */
#include "tools/pictures/icon.h"

#include <QPainter>
#include <algorithm>
#include <climits>

#include "tools/pictures/symbols.h"

namespace {

constexpr double TYPICAL_SYMBOL_SIZE = 20;  // of most symbols, in units of the grid

// The first limit keeps small symbols small, the others keep large ones inside the box. In a box
// of 20 x 20 a symbol 10 units wide and high gets min(1, 2, 2) = 1 and remains 10 pixels wide,
// whereas one of 24 units is shrunk by 20 / 24.
double fittingScale(const QRectF& drawn, const QSizeF& box) {
    return std::min({std::max(box.width(), box.height()) / TYPICAL_SYMBOL_SIZE, box.width() / drawn.width(),
                     box.height() / drawn.height()});
}

// The transform applies its steps in reverse order: it moves the middle of the path to the origin,
// scales it there, and then moves it to `centre`.
QPainterPath placed(const QPainterPath& path, const QPointF& centre, double scale) {
    QTransform transform;
    transform.translate(centre.x(), centre.y()).scale(scale, scale);
    const QPointF middle = path.boundingRect().center();
    transform.translate(-middle.x(), -middle.y());
    return transform.map(path);
}

// The image has one byte per pixel, from 0 for untouched to 255 for fully covered. It must be
// cleared first, as a new QImage is not initialised.
QImage coverage(const QPainterPath& path, QSize size) {
    QImage image(size, QImage::Format_Alpha8);
    image.fill(0);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.fillPath(path, BLACK);
    return image;
}

// Measures how blurred the edges are: the sum of all pixels' distance from fully covered or not covered.
int edgeBlur(const QImage& coverage) {
    int sum = 0;
    for (int y = 0; y < coverage.height(); ++y)
        for (int x = 0; x < coverage.width(); ++x) {
            const int covered = coverage.constScanLine(y)[x];
            // Pixels with 0 or 255 add nothing, and one with 128 adds the maximum of 127.
            sum += std::min(covered, 255 - covered);
        }
    return sum;
}

// Shifts and shrinks the symbol by fractions of a pixel until its edges align best with the pixel grid.
QImage gridFitted(const QPainterPath& path, QSize size) {
    const QPointF centre(size.width() / 2.0, size.height() / 2.0);
    const double largest = fittingScale(path.boundingRect(), size);
    QImage best;
    int fewest = INT_MAX;
    // Tries four scales, from 100 % down to 94 % of the largest, each at 25 positions: 100 images
    // in all.
    for (double scale = largest; scale > largest * 0.93; scale -= largest * 0.02)
        for (double x : {-0.5, -0.25, 0.0, 0.25, 0.5})
            for (double y : {-0.5, -0.25, 0.0, 0.25, 0.5}) {
                QImage image = coverage(placed(path, centre + QPointF(x, y), scale), size);
                // Only a strictly sharper image replaces the best, so of equally sharp ones the
                // first, and thus largest, wins.
                if (const int found = edgeBlur(image); found < fewest) {
                    fewest = found;
                    best = image;
                }
            }
    return best;
}

// Pixels drawn by hand take precedence and may have other dimensions than `size`;
// drawBlackAndWhite centres them.
std::vector<std::string> blackAndWhitePixels(const PictureRow& row, QSize size) {
    if (!row.pixels.empty())
        return row.pixels;
    // Slightly less than half of 255, so that a pixel that is half covered becomes black and thin
    // lines do not vanish.
    constexpr int drawn = 110;
    const QImage image = gridFitted(symbol(row.words.at(0)), size);
    std::vector<std::string> pixels(size.height(), std::string(size.width(), '.'));
    for (int y = 0; y < size.height(); ++y)
        for (int x = 0; x < size.width(); ++x)
            if (image.constScanLine(y)[x] > drawn)
                pixels[y][x] = 'X';
    return pixels;
}

QImage drawBlackAndWhite(const PictureRow& row, const Variant& variant, QSize size) {
    const auto pixels = blackAndWhitePixels(row, size);
    const int left = (size.width() - static_cast<int>(pixels.front().size())) / 2;
    const int top = (size.height() - static_cast<int>(pixels.size())) / 2;
    // An only variant is black on opaque white. Otherwise the background is transparent, and the
    // pixels are white for a selected line and black for others.
    QImage image = blankImage(size, variant.isOnlyVariant ? WHITE : Qt::transparent);
    for (size_t y = 0; y < pixels.size(); ++y)
        for (size_t x = 0; x < pixels[y].size(); ++x)
            if (pixels[y][x] == 'X')
                image.setPixelColor(left + x, top + y, variant.selected && !variant.isOnlyVariant ? WHITE : BLACK);
    return image;
}

}  // namespace

QPainterPath fittedSymbol(const std::string& name, const QRectF& box) {
    const QPainterPath path = symbol(name);
    return placed(path, box.center(), fittingScale(path.boundingRect(), box.size()));
}

// A white outline keeps symbols readable on dark backgrounds (title lines, call rows, soft keys), and a dark outline
// keeps white symbols readable on light ones. Letters also need a white background.
QImage drawIcon(const PictureRow& row, const Variant& variant, QSize size) {
    if (variant.blackAndWhite)
        return drawBlackAndWhite(row, variant, size);
    // Read only after the black-and-white case, which needs no colour.
    const QColor colour = colourNamed(row.words.at(1));
    QImage image = blankImage(size);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    // The margin of one pixel leaves room for the outer half of the outline, whose pen is 2 pixels
    // wide.
    const QPainterPath drawn = fittedSymbol(row.words.at(0), QRectF(1, 1, size.width() - 2, size.height() - 2));
    if (row.words.at(0).starts_with('\'')) {
        QPainterPath background;
        background.addRoundedRect(
            QRectF(0, drawn.boundingRect().top() - 2, size.width(), drawn.boundingRect().height() + 4), 2, 2);
        painter.fillPath(background, WHITE);
    }
    painter.strokePath(drawn, QPen(colour == WHITE ? DARK : WHITE, 2, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    // Filling after stroking covers the inner half of the outline, so the symbol keeps its full
    // shape. White is not darkened for a selected line, since it would turn grey.
    painter.fillPath(drawn, variant.selected && colour != WHITE ? colour.darker(130) : colour);
    return image;
}
