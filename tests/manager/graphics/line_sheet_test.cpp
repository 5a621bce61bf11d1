// Every kind of line with sample texts. To look at them all:
//   LINE_SHEETS=/tmp ctest --test-dir build/test -R LineSheet
#include <gtest/gtest.h>

#include <QPainter>
#include <cstdlib>
#include <set>

#include "manager/graphics/line/appLine.h"
#include "tests/support/displayPicture.h"

namespace {

constexpr int SHOWN_ICON = 29;

// A text for each field, as long as such a field usually is.
StatusLineRecord sampleRecord(const LineTemplate& line) {
    const char16_t* const texts[] = {u"Label", u"Value", u"Text", u"10:45"};
    StatusLineRecord record;
    // Counts the text fields alone, so an icon between two texts does not use one up. A fifth text
    // field starts again with "Label".
    int next = 0;
    for (int i = 0; i < line.fieldCount; ++i) {
        LineField& field = record.fields[i];
        switch (line.fields[i].kind) {
            case UI_FIELD_ICON:
                field.value = SHOWN_ICON;
                break;
            case UI_FIELD_ICON_ALT:
                field.value = 173;
                break;
            case UI_FIELD_MLS:
                field.value = 455;
                break;
            case UI_FIELD_RANGE_A:
            case UI_FIELD_RANGE_B:
                field.value = 3;
                break;
            case UI_FIELD_PROGRESS:
                field.value = 100;
                break;
            case UI_FIELD_DOTS:
                // The dots read lastDot, while the other numbers in this switch go into value.
                field.lastDot = 9;
                break;
            case UI_FIELD_TEXT_MARKED:
                field.setText(u"[ A B C 2 ]");
                // Index 4 of the text is the B, the one character to be marked.
                field.markStart = 4;
                field.markLength = 1;
                break;
            case UI_FIELD_FONT:
                field.setText(u"English");
                break;
            default:
                field.setText(texts[next++ % std::size(texts)]);
        }
    }
    return record;
}

// Finds the templates by address, since an id without one leads to the same object as id 0.
std::set<int> templatesInUse() {
    std::set<int> ids;
    // Id 0 needs the exception because it would otherwise be compared with itself and left out.
    for (int id = 0; id < LINE_TEMPLATES; ++id)
        if (id == 0 || &lineTemplate(id) != &lineTemplate(0))
            ids.insert(id);
    return ids;
}

// Lays the rows out in three columns, each filled from top to bottom, with the id in the 40 pixels
// before the row.
class Sheet {
public:
    // Rounds the rows up, so 7 lines give (7 + 2) / 3 = 3 rows. The set of ids holds at least id
    // 0, so the divisor in add() is not zero.
    Sheet(const DisplayLayout& layout, int lines)
        : m_rowHeight(layout.listLine[0].height() + 4),
          m_columnWidth(layout.width + 50),
          m_rows((lines + COLUMNS - 1) / COLUMNS),
          m_picture(COLUMNS * m_columnWidth, m_rows * m_rowHeight, QImage::Format_RGB32),
          m_painter(&m_picture) {
        m_picture.fill(Qt::lightGray);
    }
    void add(int id, const QImage& line) {
        const int x = m_count / m_rows * m_columnWidth;
        // The count advances here, after the column has been taken from it.
        const int y = m_count++ % m_rows * m_rowHeight;
        m_painter.drawText(x + 4, y + 16, QString::number(id));
        m_painter.drawImage(x + 40, y, line);
    }
    void save(const std::string& file) { m_picture.save(QString::fromStdString(file)); }

private:
    static constexpr int COLUMNS = 3;
    int m_rowHeight, m_columnWidth, m_rows, m_count = 0;
    QImage m_picture;
    QPainter m_painter;
};

class LineSheet : public testing::TestWithParam<int> {};

// Paints a row for each template in use and compares its fields in pairs. Spaces are not exempt
// here: they too must stay clear of the other fields.
TEST_P(LineSheet, EveryFieldHasRoomOfItsOwn) {
    DisplayPicture display(GetParam());
    const DisplayLayout& layout = displayLayout(GetParam(), ScreenStyle::ordinary);
    const std::set<int> ids = templatesInUse();
    Sheet sheet(layout, static_cast<int>(ids.size()));
    for (const int id : ids) {
        SCOPED_TRACE("template " + std::to_string(id));
        const LineTemplate& line = lineTemplate(id);
        auto row = makeWidget<CAppLine>(0, layout);
        CQTSurface::getInstance()->AddItem(row.get());
        // Rows that can be edited are highlighted before they get their data, as the data is taken
        // over according to the highlight.
        row->setHighlight(line.editMode > 0);
        row->setLineData(sampleRecord(line), id);
        const CRect& place = row->rect();
        sheet.add(id, display.paint().copy(place.left, place.top, place.width(), place.height()));

        for (int i = 0; i < line.fieldCount; ++i)
            for (int other = 0; other < i; ++other)
                EXPECT_TRUE(row->fieldRect(i).intersected(row->fieldRect(other)).isEmpty()) << i << " and " << other;
    }
    // The pictures are written on request; the checks above run either way.
    if (const char* folder = std::getenv("LINE_SHEETS"))
        sheet.save(std::string(folder) + "/lines-" + std::to_string(layout.width) + ".png");
}

INSTANTIATE_TEST_SUITE_P(Displays, LineSheet, testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5341));

}  // namespace
