/*
 * Splits the text at newlines and lets Qt break each paragraph separately. The line breaks are
 * found in the legible forms, but the returned lines are cut from the original paragraph, so both
 * must have the same number of units.
 */
#include "manager/graphics/surface/textWrap.h"

#include <QTextLayout>

#include "manager/graphics/surface/taskFont.h"
#include "manager/graphics/surface/textPositions.h"

std::vector<WrappedLine> wrapText(std::u16string_view text, int width) {
    std::vector<WrappedLine> lines;
    if (text.empty())
        return lines;
    QTextOption option;
    option.setWrapMode(QTextOption::WrapAtWordBoundaryOrAnywhere);
    for (const QString& paragraph : QString::fromUtf16(text.data(), text.size()).split(u'\n')) {
        const std::u16string units = paragraph.toStdU16String();
        // Determined once for the paragraph, so that a line of digits or Latin letters within it
        // keeps the paragraph's direction.
        const bool rightToLeft = runsRightToLeft(units);
        QTextLayout layout(inLegibleForms(units), TaskFont::ofCaller().font());
        layout.setTextOption(option);
        layout.beginLayout();
        for (QTextLine line = layout.createLine(); line.isValid(); line = layout.createLine()) {
            // The width decides how many units the line takes, so it must be set before the next
            // createLine(), which continues after them.
            line.setLineWidth(width);
            lines.push_back(
                {paragraph.mid(line.textStart(), line.textLength()).trimmed().toStdU16String(), rightToLeft});
        }
        layout.endLayout();
    }
    return lines;
}
