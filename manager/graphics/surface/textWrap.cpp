#include "manager/graphics/surface/textWrap.h"

#include <QTextLayout>

#include "manager/graphics/surface/taskFont.h"

std::vector<std::u16string> wrapText(std::u16string_view text, int width) {
    std::vector<std::u16string> lines;
    if (text.empty())
        return lines;
    QTextOption option;
    option.setWrapMode(QTextOption::WrapAtWordBoundaryOrAnywhere);
    for (const QString& paragraph : QString::fromUtf16(text.data(), text.size()).split(u'\n')) {
        QTextLayout layout(inLegibleForms(paragraph.toStdU16String()), TaskFont::ofCaller().font());
        layout.setTextOption(option);
        layout.beginLayout();
        for (QTextLine line = layout.createLine(); line.isValid(); line = layout.createLine()) {
            line.setLineWidth(width);
            lines.push_back(paragraph.mid(line.textStart(), line.textLength()).trimmed().toStdU16String());
        }
        layout.endLayout();
    }
    return lines;
}
