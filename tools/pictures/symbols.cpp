/*
 * Builds the outline of a symbol from its name. symbol() recognises the form of the name and
 * passes it to the icon font, the letter font or the triangles; a name with a plus is split, and
 * both parts go through symbol() again. The results all lie on the same grid with y pointing down,
 * so they can be combined and scaled alike. Fonts and glyph names are loaded at the first use and
 * then kept.
 */
#include "tools/pictures/symbols.h"

#include <QFile>
#include <QHash>
#include <QRawFont>
#include <QRegularExpression>
#include <QTransform>
#include <stdexcept>

namespace {

QHash<QString, char32_t> readGlyphNames() {
    QFile file(ICON_NAMES);
    if (!file.open(QIODevice::ReadOnly))
        throw std::runtime_error("cannot read " ICON_NAMES);
    QString text = QString::fromUtf8(file.readAll());
    // The expression expects the name directly before the code, which is hexadecimal:
    // unicode="&#x41;" gives 65.
    static const QRegularExpression glyph("glyph-name=\"([^\"]+)\"\\s+unicode=\"&#x([0-9A-Fa-f]+);\"");
    QHash<QString, char32_t> names;
    for (auto match = glyph.globalMatch(text); match.hasNext();) {
        auto found = match.next();
        names.insert(found.captured(1), found.captured(2).toUInt(nullptr, 16));
    }
    return names;
}

QPainterPath glyph(const std::string& name) {
    static const QHash<QString, char32_t> names = readGlyphNames();
    static const QRawFont font(QString(ICON_FONT), SYMBOL_GRID);
    auto code = names.find(QString::fromStdString(name));
    if (code == names.end())
        throw std::runtime_error("no symbol is called " + name);
    // A code above FFFF becomes two UTF-16 units in the string but still one glyph.
    quint32 index = font.glyphIndexesForString(QString::fromUcs4(&*code, 1)).value(0);
    // Glyph outlines have their baseline at y = 0 and extend upwards into negative values. This
    // shift moves them down onto the grid.
    constexpr double baseline = 21;
    return font.pathForGlyph(index).translated(0, baseline);
}

QPainterPath letters(const QString& text) {
    // The size of 100 has no effect on the final size, since the letters are scaled to fit below.
    static const QRawFont font(QString(LETTER_FONT), 100.0);
    QPainterPath path;
    double x = 0;
    auto indexes = font.glyphIndexesForString(text);
    auto advances = font.advancesForGlyphIndexes(indexes);
    for (int i = 0; i < indexes.size(); ++i) {
        path.addPath(font.pathForGlyph(indexes[i]).translated(x, 0));
        x += advances[i].x();
    }
    QRectF box = path.boundingRect();
    // Fits the text into 22 x 14 units without distortion. A text of 200 x 70 gets min(0.11, 0.2)
    // = 0.11 and becomes 22 units wide and 7.7 high.
    double scale = std::min(22 / box.width(), 14 / box.height());
    QTransform centred;
    centred.translate(SYMBOL_GRID / 2, SYMBOL_GRID / 2).scale(scale, scale);
    centred.translate(-box.center().x(), -box.center().y());
    return centred.map(path);
}

QPainterPath triangle(char direction, bool alone) {
    // A triangle alone is centred, from -3.5 to 3.5. One of several starts 2 units from the
    // centre, so that opposite ones have a gap of 4 between them.
    const double base = alone ? -3.5 : 2;  // from the centre
    QPainterPath path;
    path.addPolygon(QPolygonF({{base, -7}, {base + 7, 0}, {base, 7}}));
    path.closeSubpath();
    QTransform turn;
    turn.translate(SYMBOL_GRID / 2, SYMBOL_GRID / 2);
    // The triangle points right before turning. As y points down, 90 degrees turn it clockwise, to
    // point down. Any letter other than r, d and l points up.
    turn.rotate(direction == 'r' ? 0 : direction == 'd' ? 90 : direction == 'l' ? 180 : 270);
    return turn.map(path);
}

QPainterPath withBadge(const QPainterPath& main, const QPainterPath& badge) {
    QTransform corner;
    corner.translate(10.5, 10.5).scale(0.6, 0.6);
    const QPainterPath small = corner.map(badge);
    QPainterPath gap;
    gap.addEllipse(small.boundingRect().adjusted(-1.5, -1.5, 1.5, 1.5));
    // The gap must be cut before the badge is added, or it would remove the badge as well. It
    // leaves a ring around the badge that separates it from the main symbol.
    return main.subtracted(gap).united(small);
}

}  // namespace

QPainterPath symbol(const std::string& name) {
    // Tested first, so that letters may contain a plus, as in 'A+B'.
    if (name.starts_with('\''))
        return letters(QString::fromStdString(name.substr(1, name.size() - 2)));
    // Splits at the first plus. In "a+b+c" the badge is thus "b+c", which has a badge of its own.
    if (size_t plus = name.find('+'); plus != std::string::npos)
        return withBadge(symbol(name.substr(0, plus)), symbol(name.substr(plus + 1)));
    constexpr std::string_view arrows = "arrows-";
    if (!name.starts_with(arrows))
        return glyph(name);
    QPainterPath path;
    for (char direction : name.substr(arrows.size()))
        path.addPath(triangle(direction, name.size() == arrows.size() + 1));
    return path;
}
