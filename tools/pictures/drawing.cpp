/*
 * Turns a row of the table into a finished picture. drawPicture checks that the requested variant
 * exists, gets its properties from variantOf, chooses the size, and lets draw select a drawing
 * function by the row's kind. Most of these functions draw in colour whatever the display;
 * drawPicture then reduces the result to black and white or to grey. The functions share one
 * signature so that they fit in one lookup table, and each starts from a blank image of the final
 * size.
 */
#include "tools/pictures/drawing.h"

#include <QPainter>
#include <map>
#include <stdexcept>

#include "tools/pictures/icon.h"
#include "tools/pictures/look.h"
#include "tools/pictures/wordmark.h"

namespace {

using std::string_view;

const QColor RULE(0xD0, 0xD7, 0xDE);

struct RowLook {
    QColor colour;
    const char* symbol;
    bool plain;  // dark text, otherwise white
};

// The key is the first word after the kind. A name with a plus is a symbol with a small badge, see
// symbol(). An unknown key makes at() throw std::out_of_range, which drawAll reports with the
// row's line number.
const std::map<string_view, RowLook> ROWS = {
    {"basic", {WHITE, nullptr, true}},
    {"search", {{0xFF, 0xF6, 0xC8}, nullptr, true}},
    {"idle", {WHITE, "phone", true}},
    {"active", {{0x1E, 0x7B, 0x34}, "phone-in-talk", false}},
    {"incoming", {{0xC4, 0x5A, 0x00}, "bell-ring", false}},
    {"hold", {{0xA3, 0x22, 0x22}, "phone-paused", false}},
    {"conf", {{0x1E, 0x7B, 0x34}, "account-multiple", false}},
    {"holdconf", {{0xA3, 0x22, 0x22}, "account-multiple+pause-circle", false}},
};

// The phone may crop a row at the bottom, so the line that separates two rows is at the top of the lower one.
QImage drawRow(const PictureRow& row, const Variant& variant, QSize size) {
    const RowLook& look = ROWS.at(row.words.at(0));
    // A plain row shows its selection by its background. A coloured row keeps its colour, since
    // that tells the state of the call, and gets a frame instead.
    const QColor background = variant.selected && look.plain ? SELECTED : look.colour;
    QImage image = blankImage(size, background);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.fillRect(0, 0, size.width(), 1, look.plain ? RULE : look.colour.lighter(140));
    // The frame is 5 pixels wide on the left and 3 on the other sides. It is painted after the
    // separating line and so covers it.
    if (variant.selected && !look.plain)
        for (const QRect& edge : {QRect(0, 0, 5, size.height()), QRect(size.width() - 3, 0, 3, size.height()),
                                  QRect(0, 0, size.width(), 3), QRect(0, size.height() - 3, size.width(), 3)})
            painter.fillRect(edge, SELECTED);
    // The symbol is 19 pixels high and centred by integer division: a row of 24 pixels leaves (24
    // - 19) / 2 = 2 above it.
    if (look.symbol)
        painter.fillPath(fittedSymbol(look.symbol, QRectF(7, (size.height() - 19) / 2, 19, 19)),
                         look.plain ? colourNamed("grey") : WHITE);
    return image;
}

QImage drawKey(const PictureRow& row, const Variant&, QSize size) {
    static const std::map<string_view, QColor> colours = {
        {"normal", DARK}, {"selected", {0xFF, 0xE8, 0x6E}}, {"emergency", {0xB7, 0x1C, 0x1C}}};
    const QColor colour = colours.at(row.words.at(0));
    QImage image = blankImage(size);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(QPen(colour.darker(140), 1));
    painter.setBrush(colour);
    // The coordinates end in .5 so that the outline, one pixel wide, covers whole pixels instead
    // of blurring over two. With a width of 50 the right edge is at 1.5 + 47 = 48.5. The area
    // outside the rounded corners stays transparent.
    painter.drawRoundedRect(QRectF(1.5, 2.5, size.width() - 3, size.height() - 4), 4, 4);
    return image;
}

QImage drawCell(const PictureRow& row, const Variant&, QSize size) {
    QImage image = blankImage(size);
    QPainter painter(&image);
    painter.setPen(DARK);
    painter.setBrush(row.words.at(0) == "on" ? colourNamed("blue") : WHITE);
    // Without antialiasing the pen adds one pixel to the width and height of the rectangle. A cell
    // 20 pixels wide is thus drawn in columns 1 to 17.
    painter.drawRect(1, 4, size.width() - 4, size.height() - 9);
    return image;
}

// Draws sixteen bars of increasing height. The level is the number in the name.
QImage drawVolume(string_view name, QSize size) {
    constexpr int steps = 16;
    constexpr string_view label = "_volume";
    // stoi stops at the first character that is not a digit, so a name that ends in
    // "_volume12_bk.jpg" gives 12. It throws if no number follows the label, and drawAll reports
    // that.
    const int level = std::stoi(std::string(name.substr(name.rfind(label) + label.size())));
    const bool onBlack = name.ends_with("_bk.jpg");
    const QColor lit = onBlack ? QColor(0x7F, 0xD1, 0x8B) : colourNamed("green");
    const QColor unlit = onBlack ? QColor(0x55, 0x5F, 0x69) : QColor(0xB5, 0xBF, 0xC9);
    QImage image = blankImage(size);
    QPainter painter(&image);
    // Rounds down, so that all bars are equally wide: a width of 100 gives a pitch of 6, with bars
    // of 5 pixels and gaps of 1. The remaining 4 columns on the right stay transparent.
    const int pitch = size.width() / steps;
    for (int step = 0; step < steps; ++step) {
        // The first bar is 4 pixels high and the last as high as the picture. With a height of 34
        // the bars grow by 30 / 15 = 2 pixels per step. Multiplying before dividing keeps the
        // fraction until the end.
        const int height = 4 + (size.height() - 4) * step / (steps - 1);
        // Level 0 lights no bar and level 16 all of them.
        painter.fillRect(step * pitch, size.height() - height, pitch - 1, height, step < level ? lit : unlit);
    }
    return image;
}

QImage drawLogo(const PictureRow&, const Variant&, QSize size) {
    QImage image = blankImage(size);
    QPainter painter(&image);
    drawWordmark(painter, QRectF(QPointF(), size), DARK, colourNamed("blue"));
    return image;
}

// The first word selects the content: "white" is a plain area, "about" has a small wordmark at the
// lower right, "idle" a wide one above the middle, and other words give only the gradient.
QImage drawBackground(const PictureRow& row, const Variant& variant, QSize size) {
    const std::string& what = row.words.at(0);
    QImage image = blankImage(size, WHITE);
    if (what == "white")
        return image;
    QPainter painter(&image);
    QLinearGradient shade(0, 0, 0, size.height());
    shade.setColorAt(0, {0xF7, 0xF9, 0xFB});
    shade.setColorAt(1, {0xDD, 0xE4, 0xEB});
    painter.fillRect(image.rect(), shade);
    // removeShades would turn the pale mark white, like the gradient behind it, and the mark would
    // disappear. Black survives.
    const QColor mark = variant.blackAndWhite ? BLACK : QColor(0xC3, 0xCE, 0xD9);
    if (what == "about")
        drawWordmark(painter, QRectF(size.width() - 130, size.height() - 76, 120, 30), mark, mark);
    if (what == "idle")
        drawWordmark(painter, QRectF(0, size.height() * 0.35, size.width(), size.height() * 0.22), mark, mark);
    return image;
}

// The track fills the whole picture. A tab is the same area with a dark inside, so that a border
// of one pixel in the colour of the track remains.
QImage drawScroll(const PictureRow& row, const Variant&, QSize size) {
    const bool tab = row.words.at(0) == "tab";
    QImage image = blankImage(size, QColor(0xC9, 0xD2, 0xDB));
    if (tab)
        QPainter(&image).fillRect(1, 1, size.width() - 2, size.height() - 2, DARK);
    return image;
}

QImage drawDivider(const PictureRow&, const Variant&, QSize size) {
    QImage image = blankImage(size);
    // The temporary painter ends with this statement, before the image is returned. One pixel at
    // the top and at the bottom stays transparent.
    QPainter(&image).fillRect(size.width() / 2, 1, 1, size.height() - 2, colourNamed("grey"));
    return image;
}

// The space in a table of characters to choose from. Its selected cell is black on every display.
QImage drawSpace(const PictureRow&, const Variant& variant, QSize size) {
    QImage image = blankImage(size);
    QPainter painter(&image);
    const QColor colour = variant.selected ? WHITE : BLACK;
    // The three rectangles form a flat bracket that is open at the top: a base line and two ends
    // that rise 3 pixels above it.
    const int bottom = size.height() - 4;
    painter.fillRect(2, bottom, size.width() - 4, 1, colour);
    painter.fillRect(2, bottom - 3, 1, 3, colour);
    painter.fillRect(size.width() - 3, bottom - 3, 1, 3, colour);
    return image;
}

QImage drawNothing(const PictureRow&, const Variant&, QSize size) {
    return blankImage(size);
}

QImage draw(const PictureRow& row, string_view name, const Variant& variant, QSize size) {
    static const std::map<string_view, QImage (*)(const PictureRow&, const Variant&, QSize)> kinds = {
        {"icon", drawIcon},     {"row", drawRow},         {"key", drawKey},
        {"cell", drawCell},     {"logo", drawLogo},       {"background", drawBackground},
        {"scroll", drawScroll}, {"divider", drawDivider}, {"space", drawSpace},
        {"empty", drawNothing},
    };
    // The volume is not in the table of functions because its level comes from the name, which the
    // other functions do not get.
    if (row.kind == "volume")
        return drawVolume(name, size);
    auto kind = kinds.find(row.kind);
    if (kind == kinds.end())
        throw std::runtime_error("nothing draws " + row.kind);
    return kind->second(row, variant, size);
}

// Makes each pixel black, white or fully transparent, with the limit at 128 for both brightness
// and opacity. Antialiased edges become hard. Icons from drawBlackAndWhite already have only these
// values and pass unchanged.
void removeShades(QImage& image) {
    for (int y = 0; y < image.height(); ++y)
        for (int x = 0; x < image.width(); ++x) {
            const QRgb pixel = image.pixel(x, y);
            const QColor& plain = qGray(pixel) < 128 ? BLACK : WHITE;
            image.setPixelColor(x, y, qAlpha(pixel) < 128 ? Qt::transparent : plain);
        }
}

// Replaces each colour by its brightness but keeps the opacity, so smooth edges remain smooth. The
// green 1E7B34, for example, becomes the grey 79.
void removeColours(QImage& image) {
    for (int y = 0; y < image.height(); ++y)
        for (int x = 0; x < image.width(); ++x) {
            const QRgb pixel = image.pixel(x, y);
            const int grey = qGray(pixel);
            image.setPixel(x, y, qRgba(grey, grey, grey, qAlpha(pixel)));
        }
}

}  // namespace

QImage drawPicture(const PictureRow& row, const std::string& name, bool large) {
    const bool icon = name.starts_with("icons/");
    // An icon has a large variant only in icons/53xx/, whether or not the row gives a large size.
    // Any other picture needs a large size in its row. The null image tells drawVariants to skip
    // the name.
    if (large && (icon ? !name.starts_with("icons/53xx/") : row.largeSize.isEmpty()))
        return {};
    const Variant variant = variantOf(name, row, large);
    const QSize given = large ? row.largeSize : row.size;
    // A size in the row takes precedence over the default, which depends on the folder and on
    // `large`.
    QImage image = draw(row, name, variant, given.isEmpty() ? variant.iconSize : given);
    if (variant.blackAndWhite)
        removeShades(image);
    if (variant.grey)
        removeColours(image);
    return image;
}
