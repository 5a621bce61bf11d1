/*
 * Lays out the whole text as a single line with Qt, and derives cursor places, spans and ink from
 * the glyph runs of that line. Even a single unit is measured within the whole text, because its
 * neighbours influence its shape and place. All functions get their glyphs from glyphsOf(), which
 * uses the font of the calling task.
 */
#include "manager/graphics/surface/textPositions.h"

#include <QGlyphRun>
#include <QRawFont>
#include <QTextLayout>
#include <algorithm>
#include <cmath>

#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/surface/taskFont.h"

namespace {

// Returns the glyphs of `count` units of the text, at their positions in the whole text. The baseline is at y = 0.
QList<QGlyphRun> glyphsOf(std::u16string_view text, int first, int count) {
    if (first < 0 || first >= static_cast<int>(text.size()) || count <= 0)
        return {};
    // Without AlignAbsolute, Qt would swap left and right for a right-to-left text, and positions
    // would no longer count from the left end.
    QTextOption option(Qt::AlignLeft | Qt::AlignAbsolute);
    option.setTextDirection(runsRightToLeft(text) ? Qt::RightToLeft : Qt::LeftToRight);
    option.setWrapMode(QTextOption::NoWrap);
    option.setFlags(QTextOption::IncludeTrailingSpaces);
    // `first` and `count` refer to the original text but are applied to its legible forms, so
    // inLegibleForms() has to keep the number of units.
    QTextLayout layout(inLegibleForms(text), TaskFont::ofCaller().font());
    layout.setTextOption(option);
    layout.beginLayout();
    QTextLine line = layout.createLine();
    line.setNumColumns(static_cast<int>(text.size()));
    // Moving the line up by its ascent puts the baseline at y = 0, on which inkOf() relies.
    line.setPosition({0, -line.ascent()});
    layout.endLayout();
    return line.glyphRuns(first, count);
}

TextSpan spanOf(const QList<QGlyphRun>& runs) {
    QRectF all;
    for (const QGlyphRun& run : runs)
        all |= run.boundingRect();
    // Both edges are rounded, not the width, so that left + width is the rounded right edge. Edges
    // at 2.4 and 7.6 give left 2 and width 6. Without runs, both values are 0.
    return {qRound(all.left()), qRound(all.right()) - qRound(all.left())};
}

}  // namespace

bool runsRightToLeft(std::u16string_view text) {
    return languageIsRightToLeft() && QStringView(text).isRightToLeft() && text != leftToRightSample();
}

int cursorOffset(std::u16string_view text, int position) {
    const int unitsBefore = std::min(position, static_cast<int>(text.size()));
    // The cursor is attached to the unit before it, or at the start of the text to the first unit.
    // A position beyond the end counts as the end.
    const QList<QGlyphRun> neighbour = glyphsOf(text, std::max(0, unitsBefore - 1), 1);
    if (neighbour.empty())
        return 0;
    const auto [left, width] = spanOf(neighbour);
    // After a left-to-right unit the cursor stands at its right side, after a right-to-left unit
    // at its left side. Before the first unit, it is the other way round.
    const bool atRightSide = (unitsBefore > 0) != neighbour.front().isRightToLeft();
    return atRightSide ? left + width : left;
}

TextSpan spanOfUnits(std::u16string_view text, int first, int count) {
    return spanOf(glyphsOf(text, first, count));
}

TextInk inkOf(std::u16string_view text) {
    QRectF ink;
    for (const QGlyphRun& run : glyphsOf(text, 0, static_cast<int>(text.size()))) {
        const QRawFont font = run.rawFont();
        const QList<quint32> glyphs = run.glyphIndexes();
        const QList<QPointF> places = run.positions();
        for (qsizetype i = 0; i < glyphs.size(); ++i)
            ink |= font.boundingRect(glyphs[i]).translated(places[i]);
    }
    // The y axis points down, so ink above the baseline has a negative top. Rounding up includes
    // pixels that are only partly covered: a top of -11.3 gives 12.
    return {static_cast<int>(std::ceil(-ink.top())), static_cast<int>(std::ceil(ink.bottom()))};
}
