/*
 * Keeps a list of painted texts in device coordinates, with one centre point for each unit.
 * addText() decides which centres lie within the clip, cover() hides those that are painted over
 * later, and lines() assembles what is left. The calls must come in the order of painting, since
 * cover() affects only texts that are already recorded.
 */
#include "manager/graphics/surface/textRecorder.h"

#include <QFontMetricsF>
#include <QPainter>
#include <algorithm>

#include "manager/graphics/surface/fontTable.h"

void TextRecorder::addText(const QPainter& painter, QPointF baseline, const QString& text) {
    const QFontMetricsF metrics(painter.font());
    const QPointF start = painter.transform().map(baseline);
    // Qt gives the clip in the painter's logical coordinates, hence the mapping. The painter needs
    // a clip: without one this rectangle is empty, and no character counts as visible.
    const QRectF shown = painter.transform().mapRect(painter.clipBoundingRect());
    const QString drawn = inLegibleForms(text.toStdU16String());
    const double width = metrics.horizontalAdvance(drawn);
    const bool fromRight = text.isRightToLeft();

    Text added{start.x(), start.y(), metrics.height(), {}};
    double before = 0;
    // A left-to-right text can be abandoned at the right edge of the clip, as all further units
    // lie beyond it. A right-to-left text begins at its right end, so its later units may still
    // come into view.
    const auto isReadable = [&] { return fromRight || start.x() + before < shown.right(); };
    for (int length = 1; length <= text.size() && isReadable(); ++length) {
        // Measures the whole beginning of the text each time, so that kerning and joined letters
        // are taken into account. If the advance grows from 8 to 14, the centre is at 11, or in a
        // right-to-left text of width 40 at 29.
        const double after = metrics.horizontalAdvance(drawn, length);
        const double middle = (before + after) / 2;
        const QPointF centre(start.x() + (fromRight ? width - middle : middle), start.y() - metrics.ascent() / 2);
        // Stores the original unit, not the form that is drawn, so that lines() returns the text
        // as it was passed.
        added.characters.push_back({text[length - 1], centre, shown.contains(centre)});
        before = after;
    }
    m_texts.push_back(std::move(added));
}

void TextRecorder::cover(const QPainter& painter, const QRectF& area) {
    const QRectF covered = painter.transform().mapRect(area.intersected(painter.clipBoundingRect()));
    for (Text& text : m_texts)
        for (Character& character : text.characters)
            if (covered.contains(character.centre))
                character.visible = false;
}

std::string TextRecorder::lines() const {
    struct Readable {
        double left;
        double baseline;
        double height;
        QString text;
    };
    std::vector<Readable> texts;
    for (const Text& text : m_texts) {
        QString readable;
        for (const Character& character : text.characters)
            if (character.visible)
                readable += character.unit;
        if (!readable.trimmed().isEmpty())
            texts.push_back({text.left, text.baseline, text.height, readable.trimmed()});
    }

    // Grouping needs the texts from top to bottom, since each line is taken as a consecutive
    // range.
    std::ranges::stable_sort(texts, {}, &Readable::baseline);
    QString all;
    for (auto line = texts.begin(); line != texts.end();) {
        // Texts of different sizes on the same line have slightly different baselines.
        const auto end = std::find_if(line, texts.end(), [&](const Readable& text) {
            // Compares with the first text of the line, so that small differences cannot add up.
            // With heights of 20 and 12 the limit is 6: baselines at 100 and 105 share a line, 100
            // and 107 do not.
            return text.baseline - line->baseline > std::min(text.height, line->height) / 2;
        });
        std::stable_sort(line, end, [](const Readable& one, const Readable& other) { return one.left < other.left; });
        for (auto text = line; text != end; ++text)
            all += (text == line ? "" : "  ") + text->text;
        all += '\n';
        line = end;
    }
    return all.toStdString();
}
